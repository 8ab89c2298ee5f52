#pragma once

#include "game/foundation/SingletonPersistent.h"

#include <string>

// Watches over the app's life: the back key, the end, and what the game server must hear of it.
class GameManager : public SingletonPersistent<GameManager> {
	COMPONENT(GameManager, SingletonPersistent<GameManager>)
public:
	// Leaves the game in good order. Once begun, nothing stops it.
	void TryQuitApp();

	static void SendAPIUserQuitGame(int rest_id, const std::string& lvlFormat);
	static void SendAPIUserLastLevel(int restaurant, const std::string& level);

protected:
	void OnUpdate() override;

private:
	// --- the back key asks whether to quit; a running level waits meanwhile ---
	bool IsBackKeyHeard() const;
	void AskToQuit();
	void Leave();
	Routine QuitApp();

	bool isQuiting = false;
};
