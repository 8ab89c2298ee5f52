#include "game/start/Connections.h"

#include "engine/play/ScriptPlayer.h"
#include "engine/scene/Template.h"
#include "game/data/AssetBundleSupport.h"
#include "game/data/TableBundleUI.h"
#include "game/map/screens/MapController.h"
#include "game/map/screens/WorldMapUIController.h"
#include "game/ui/PopupManager.h"
#include "game/ui/UIPopWindows.h"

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

// Popups open as the game opens them; other templates are shown among them.
static Routine Open(ScriptPlayer::Words words) {
	std::string path = words.size() > 1 ? words[1] : "";
	Node* original = Template::Get(path);
	if (!original) {
		throw Error("there is no template " + path);
	}
	if (!PopupManager::GetUICanvas()) {
		throw Error("there are no popups in this scene yet");
	}
	if (AssetBundleSupport::ListUIModel.empty()) {
		TableBundleUI::LoadLocalCfg(); // start-up hasn't come to the tables yet
	}
	if (original->Get<UIPopWindows>()) {
		PopupManager::OpenPopupWindows(path);
		if (!PopupManager::IsActivePopup(path)) {
			throw Error("the popup " + path + " doesn't open");
		}
	} else {
		Template::Make(path, PopupManager::GetUICanvas()->node);
	}
	co_await NextFrame();
}

void ConnectRooms() {
	PopupManager::onPopupShown.Add(HideMapButtons);
	PopupManager::onAllPopupsClosed.Add(ShowMapButtons);
	ScriptPlayer::AddCommand("open", "open PATH                    opens that popup, or shows that template among the popups", Open);
}
