#include "game/analytics/GamePositionManager.h"

#include "engine/values/Strings.h"
#include "game/analytics/FirebaseController.h"

REGISTER(GamePositionManager)

// --- nothing calls these yet ---

void GamePositionManager::TrackScene(const std::string& sceneCode) {
	CURRENT_SCENE = sceneCode;
	TrackPopup("");
}

void GamePositionManager::TrackPopup(const std::string& popupCode) {
	CURRENT_POPUP = popupCode;
	FirebaseController::SetUserProperty("POS", CURRENT_SCENE + (popupCode.empty() ? "" : "_" + popupCode));
}

void GamePositionManager::TrackPosition(const std::string& pos) {
	listPosition.Push(pos);
	FirebaseController::SetUserProperty("STEP", GetStringParams());
}

std::string GamePositionManager::GetStringParams() const {
	return Strings::Join(listPosition.GetAll(), "");
}
