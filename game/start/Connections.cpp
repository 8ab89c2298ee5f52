#include "game/start/Connections.h"

#include "game/data/GameUtils.ForceData.h"
#include "game/economy/EffectManager.Rewards.h"
#include "game/foundation/Utilities.Nodes.h"
#include "game/level/GameplayManager.h"
#include "game/map/screens/MapController.h"
#include "game/map/screens/UISelectLevel.h"
#include "game/map/screens/WorldMapUIController.h"
#include "game/start/LevelCommands.h"
#include "game/start/PopupCommands.h"
#include "game/ui/PopupManager.h"
#include "game/ui/RouteFly.h"
#include "game/ui/SpineController.h"
#include "game/ui/TextMan.h"

static void HideMapButtons() {
	WorldMapUIController* buttons = WorldMapUIController::Instance();
	if (buttons && !buttons->IsHideCanvas) {
		buttons->HideCanvas();
	}
}

static void ShowMapButtons() {
	MapController* map = MapController::Instance();
	WorldMapUIController* buttons = WorldMapUIController::Instance();
	if (buttons && map && !map->isPlayAnimUnlockRest) {
		buttons->ShowCanvas();
	}
}

static void RefreshLevelList() {
	if (UISelectLevel* levels = UISelectLevel::Instance()) {
		levels->ResetLevel();
		levels->CheckShowAnimGiftBox(false);
	}
}

void ConnectRooms() {
	PopupManager::onPopupShown.Add(HideMapButtons);
	PopupManager::onAllPopupsClosed.Add(ShowMapButtons);
	GameUtils::onForceKeysAdded.Add(RefreshLevelList);
	Nim::Tools::RouteFly::onArrived.Add(EffectManager::ScaleFlyEnd);
	QuillBarrow::SpineController::isLevelStarted = [] { return Gameplay::GameplayManager::LevelStarted; };
	QuillBarrow::Utilities::findLocalText = QuillBarrow::TextMan::Get;
	AddPopupCommands();
	AddLevelCommands();
}
