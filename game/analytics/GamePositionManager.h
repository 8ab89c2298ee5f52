#pragma once

#include "game/foundation/LimitedStack.h"
#include "game/foundation/SingletonPersistent.h"

#include <string>

// A second record of where the player is, with a shorter memory than GameAnalyticManager's. Only one of the two may report.
class GamePositionManager : public SingletonPersistent<GamePositionManager> {
	COMPONENT(GamePositionManager, SingletonPersistent<GamePositionManager>)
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
