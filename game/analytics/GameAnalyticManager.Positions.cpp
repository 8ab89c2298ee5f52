#include "engine/core/OfRun.h"
#include "engine/values/Strings.h"
#include "game/analytics/FirebaseController.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/foundation/LimitedStack.h"

static OfRun<LimitedStack<std::string>> listPosition{LimitedStack<std::string>(15)};
static OfRun<std::string> currentScene;

void GameAnalyticManager::TrackScene(const std::string& sceneCode) {
	currentScene = sceneCode;
	listPosition.Push(sceneCode);
	TrackPopup("");
}

void GameAnalyticManager::TrackPopup(const std::string& popupCode) {
	FirebaseController::SetUserProperty("POS", popupCode.empty() ? currentScene : currentScene + "_" + popupCode);
}

void GameAnalyticManager::TrackPosition(const std::string& pos) {
	listPosition.Push(pos);
	FirebaseController::SetUserProperty("STEP", GetListPopupParams());
}

std::string GameAnalyticManager::GetListPopupParams() {
	return Strings::Join(listPosition.GetAll(), "");
}
