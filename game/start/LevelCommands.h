#pragma once

// What scripts can do with levels: "level 3 1" plays the first stage of the third one. Connected at start-up.
void AddLevelCommands();
