#include "game/shop/GemSpecialOfferManager.h"

#include "game/data/DataCurrency.h"
#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/economy/UIUtils.Packs.h"
#include "game/shop/OfferTimes.h"
#include "game/shop/POPUP_SHOW_TYPE.h"
#include "game/shop/TableGemSpecialOffer.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"

#include <algorithm>

static constexpr const char* COOL_DOWN_END = "gspecial_time";

static bool IsDue() {
	auto table = GameConfigManager::Get<TableGemSpecialOffer>();
	return table && table->enable != 0 && GemSpecialOfferManager::countLevelLose >= table->min_lose_count && table->unlock_at
		&& GameUtils::IsFeatureUnlocked(*table->unlock_at) && DataManager::GetDataCurrency()->GetGems() >= table->min_gem
		&& GemSpecialOfferManager::GetTimeCoolDownRemain() < 1 && UIUtils::HasContent(table->rewards);
}

static void OpenGemOffer(Action<> nextAction) {
	if (!IsDue()) {
		nextAction();
		return;
	}
	GemSpecialOfferManager::countLevelLose = 0;
	GemSpecialOfferManager::SetTimeCoolDown(false);
	PopupManager::OpenPopupWindows(UIConstants::UIGemSpecialOffer, {.args = POPUP_SHOW_TYPE::AUTO_POP, .onHideCallBack = std::move(nextAction)});
}

Action<> GemSpecialOfferManager::CanAutoPopup(Action<> nextAction) {
	return [nextAction] { OpenGemOffer(nextAction); };
}

int GemSpecialOfferManager::GetTimeCoolDownRemain() {
	auto table = GameConfigManager::Get<TableGemSpecialOffer>();
	int longest = table ? std::max(table->cool_down_show, table->cool_down_purchase) : INT_MAX;
	auto end = OfferTimes::Get(DataManager::GetCommon(), COOL_DOWN_END, longest);
	return end ? OfferTimes::GetSecondsUntil(*end) : -1;
}

void GemSpecialOfferManager::SetTimeCoolDown(bool purchase) {
	if (auto table = GameConfigManager::Get<TableGemSpecialOffer>()) {
		OfferTimes::Set(DataManager::GetCommon(), COOL_DOWN_END, purchase ? table->cool_down_purchase : table->cool_down_show);
	}
}
