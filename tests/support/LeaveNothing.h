#pragma once

// What the game has found and loaded of its bundles, as if it had just been started. Each group of tests ends with it.
void ForgetContent();
