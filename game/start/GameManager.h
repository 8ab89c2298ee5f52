#pragma once

#include "game/foundation/SingletonPersistent.h"

#include <string>

// Watches over the app's life: start, pause, end, and what the game server must hear of it.
class GameManager : public SingletonPersistent<GameManager> {
	COMPONENT(GameManager, SingletonPersistent<GameManager>)
public:
	static void SendAPIUserQuitGame(int rest_id, const std::string& lvlFormat);
	static void SendAPIUserLastLevel(int restaurant, const std::string& level);
};
