#pragma once

#include "game/foundation/LimitedStack.h"
#include "game/foundation/SingletonPersistent.h"

#include <string>

// Another record of where the player is. It keeps fewer positions than GameAnalyticManager, whose user properties it would overwrite: use
// only one of the two.
class GamePositionManager : public SingletonPersistent<GamePositionManager> {
	COMPONENT(GamePositionManager, SingletonPersistent<GamePositionManager>)

	// --- nothing calls these yet ---
public:
	void TrackScene(const std::string& sceneCode);
	void TrackPopup(const std::string& popupCode);
	void TrackPosition(const std::string& pos);
	std::string GetStringParams() const;

private:
	LimitedStack<std::string> listPosition{10};
	std::string CURRENT_SCENE;
	std::string CURRENT_POPUP;
};
