#include "game/map/APIItemMapSupport.h"
#include "game/map/APILevelSupport.h"
#include "game/map/screens/MapController.h"
#include "game/map/screens/UINavigation.h"
#include "game/map/screens/UISelectLevel.h"
#include "game/map/screens/WorldMapUIController.h"

REGISTER(MapController)
REGISTER(UINavigation)
REGISTER(UISelectLevel)
REGISTER(WorldMapUIController)

void MapController::CanAutoPopLists() {}

UINavigation* UINavigation::Instance() {
	return nullptr;
}

void UISelectLevel::ResetLevel() {}
void UISelectLevel::CheckShowAnimGiftBox(bool, Action<>, Action<int>) {}

void WorldMapUIController::HideCanvas() {
	IsHideCanvas = true;
}

void WorldMapUIController::ShowCanvas(Action<> onShowCallback) {
	IsHideCanvas = false;
	onShowCallback();
}

LevelConfigure APILevelSupport::GetLevelRecoment(int) {
	return {};
}

int APIItemMapSupport::GetLevelShowByKey(int) {
	return 0;
}

void WorldMapUIController::OnClickButtonUpgrade() {}
