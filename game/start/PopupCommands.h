#pragma once

// What scripts can do with popups: open one, or take pictures of all.
void AddPopupCommands();
