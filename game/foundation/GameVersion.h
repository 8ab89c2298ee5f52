#pragma once

// The app's version, as players and the game server see it.
inline constexpr const char* GAME_VERSION = "1.8.5";
