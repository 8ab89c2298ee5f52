#include "game/shop/FlavorPackManager.h"

#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/economy/UIUtils.Packs.h"
#include "game/shop/OfferTimes.h"
#include "game/shop/POPUP_SHOW_TYPE.h"
#include "game/shop/TableFlavorPack.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"

static constexpr const char* FLAVOR_BOUGHT = "fvp";
static constexpr const char* START = "fvp_t";
static constexpr const char* SHOWN = "fvp_sd"; // the day on which it last opened by itself

bool FlavorPackManager::IsUnlocked() {
	auto table = GameConfigManager::Get<TableFlavorPack>();
	return table && table->data.unlock_at && GameUtils::IsFeatureUnlocked(*table->data.unlock_at) && UIUtils::HasContent(table->data.rewards);
}

bool FlavorPackManager::IsAvailableForPurchase() {
	return IsUnlocked() && DataManager::GetCommon().GetInt(FLAVOR_BOUGHT) != 1 && !GameUtils::IsPurchasePlayer();
}

bool FlavorPackManager::CanShowBtn(int& timeRemain) {
	timeRemain = IsAvailableForPurchase() ? GetTimeRemaining() : 0;
	return timeRemain > 0;
}

int FlavorPackManager::GetTimeRemaining() {
	auto table = GameConfigManager::Get<TableFlavorPack>();
	auto start = OfferTimes::Get(DataManager::GetCommon(), START, 0);
	return table && start ? OfferTimes::GetSecondsUntil(*start, table->data.count_down) : 0;
}

static void OpenFlavorPack(Action<> nextAction) {
	if (!FlavorPackManager::IsAvailableForPurchase()) {
		nextAction();
		return;
	}
	if (!OfferTimes::Get(DataManager::GetCommon(), START)) {
		OfferTimes::Set(DataManager::GetCommon(), START);
	} else if (FlavorPackManager::GetTimeRemaining() <= 0 || DataManager::GetCommon().GetString(SHOWN) == OfferTimes::GetToday()) {
		nextAction();
		return;
	}
	DataManager::GetCommon().SetString(SHOWN, OfferTimes::GetToday());
	PopupManager::OpenPopupWindows(UIConstants::UIFlavorPack, {.args = POPUP_SHOW_TYPE::AUTO_POP, .onHideCallBack = std::move(nextAction)});
}

Action<> FlavorPackManager::CanAutoPopup(Action<> nextAction) {
	return [nextAction] { OpenFlavorPack(nextAction); };
}

void FlavorPackManager::OnBuy() {
	DataManager::GetCommon().SetInt(FLAVOR_BOUGHT, 1);
}
