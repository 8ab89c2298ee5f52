#include "game/ui/ways/UIUtils.Upgrades.h"

#include "engine/core/Log.h"
#include "game/data/TableUpgrade.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/ways/UpgradeArgs.h"

void UIUtils::OpenUpgrade(int resId, Action<> onHideCallback, UpgradeTab tab, bool playFullEffect, Action<UIPopWindows*> onLoaded) {
	std::optional<UpgradeArgs> args = GetUpgradeArgs(resId);
	if (!args) {
		return;
	}
	args->tab = tab;
	args->playFullEffect = playFullEffect;
	PopupManager::OpenPopupWindows(UIConstants::UIUpgrade, {.args = *args, .onHideCallBack = std::move(onHideCallback), .onLoaded = std::move(onLoaded)});
}

std::optional<UpgradeArgs> UIUtils::GetUpgradeArgs(int resId) {
	LoadRestaurantManager* loader = LoadRestaurantManager::Instance();
	auto hub = loader ? loader->UpgradeSprites_Load(resId) : nullptr;
	if (!hub) {
		Log::Error("atlasHub for res " + std::to_string(resId) + " is NULL");
		return std::nullopt;
	}
	auto cfg = TableUpgrade::GetUpgradeCfg(resId);
	if (!cfg || cfg->IsNullOrEmtyDatas()) {
		Log::Error("upgradeCfg for res " + std::to_string(resId) + " is NULL");
		return std::nullopt;
	}
	return UpgradeArgs{.mapId = resId, .atlasHub = hub, .upgradeCfg = cfg};
}
