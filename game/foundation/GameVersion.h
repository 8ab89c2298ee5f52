#pragma once

#include "engine/device/App.h"

// The app's version, as players and the game server see it: that of the project in CMakeLists.txt.
inline const std::string GAME_VERSION = App::GetVersion();
