#include "game/level/kitchen/GeneralResourcesManager.h"

#include "engine/drawing/Sprite.h"
#include "engine/scene/Template.h"
#include "game/data/AssetBundleManager.h"
#include "game/data/AtlasHub.h"
#include "game/foundation/ExceptionMan.h"
#include "game/level/TovixUtilities.h"
#include "game/level/hud/UIManager.h"
#include "game/level/testers/Hero.h"

namespace TovixUtilities = Gameplay::TovixUtilities;
using GlobalQuills::ExceptionMan::GetException_Bundle;
using QuillBarrow::AssetBundleManager;

REGISTER(GeneralResourcesManager)

// The templates count as loaded only once all are there: after a failure the next restaurant tries again.
void GeneralResourcesManager::Load() {
	if (loadedGeneral) {
		return;
	}
	std::string touchPath = std::string(TovixUtilities::GAMEPLAY_FOLDER_NAME) + "/" + TovixUtilities::TOUCH_GO_FILENAME;
	touchAreaGo = Template::Get(touchPath);
	if (!touchAreaGo) {
		throw GlobalQuills::ExceptionMan::GetException("Load touch area failed", touchPath);
	}
	std::string bundlePath = TovixUtilities::GetGeneralBundlePath(TovixUtilities::GENERAL_BUNLE_FILENAME);
	AssetBundleManager* bundles = AssetBundleManager::Instance();
	AssetBundleManager::LoadError error;
	timerBundleGo = bundles->LoadGameObject(bundlePath, TovixUtilities::GO_NAME_TIMER, error);
	if (!timerBundleGo) {
		throw GetException_Bundle(bundlePath, TovixUtilities::GO_NAME_TIMER, "Load bundle Food Timer failed: " + ToText(error));
	}
	orderFoodPanelBundleGo = bundles->LoadGameObject(bundlePath, "OrderFoodPanel", error);
	if (!orderFoodPanelBundleGo) {
		throw GetException_Bundle(bundlePath, "OrderFoodPanel", "Load bundle order food panel failed", ToText(error));
	}
	OrderFoodPanelOriginScale = orderFoodPanelBundleGo->GetLocalScale();
	uiCanvasBundleGo = bundles->LoadGameObject(bundlePath, "UI Canvas", error);
	if (!uiCanvasBundleGo) {
		throw GetException_Bundle(bundlePath, "UI Canvas", "Load bundle UI failed", ToText(error));
	}
	const Gameplay::Hero* hero = Gameplay::Hero::Instance();
	bool hasOwnDisplay = hero && hero->useUIGo && hero->uiGo;
	Gameplay::UIManager::Instance()->Init(hasOwnDisplay ? hero->uiGo.Get() : uiCanvasBundleGo.Get());
	loadedGeneral = true;
}

std::shared_ptr<QuillBarrow::AtlasHub> GeneralResourcesManager::LoadMenuAtlas(bool load) {
	if (load && !menuHub) {
		std::string name = TovixUtilities::GENERAL_MENU_BUNLE_FILENAME;
		std::string bundlePath = TovixUtilities::GetGeneralBundlePath(name);
		AssetBundleManager::LoadError error;
		Atlas* atlas = AssetBundleManager::Instance()->LoadSpriteAtlas(bundlePath, name, error);
		if (!atlas) {
			throw GetException_Bundle(bundlePath, name, "Load menu atlas failed", ToText(error));
		}
		menuHub = std::make_shared<QuillBarrow::AtlasHub>(atlas);
	}
	if (!load && menuHub) {
		menuHub->Dispose();
		menuHub = nullptr;
	}
	return menuHub;
}

void GeneralResourcesManager::Reset() {
	foodTimers.clear();
	timerPackData_FoodTimer.clear();
	LoadMenuAtlas(false);
}

Node* GeneralResourcesManager::CloneOrderFoodPanel(Node* parent) {
	return orderFoodPanelBundleGo->Clone(parent);
}

// --- nothing calls these yet ---

void GeneralResourcesManager::Load(Action<bool> onDone) {
	Load();
	onDone(true);
}
