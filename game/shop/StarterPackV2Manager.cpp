#include "game/shop/StarterPackV2Manager.h"

#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/TableGlobal.h"
#include "game/economy/UIUtils.Packs.h"
#include "game/shop/OfferTimes.h"
#include "game/shop/TableStarterPackV2.h"

static constexpr const char* STARTER_END = "stv2_time";
static constexpr const char* STARTER_BOUGHT = "buy_stv2";
static constexpr int SECOND_RESTAURANT = 4; // players who have opened it don't get the pack

static bool IsStarterOffered() {
	auto table = GameConfigManager::Get<TableStarterPackV2>();
	return table && GameConfigManager::GetGlobal().enable_starterpack_v2 != 0 && table->data.unlock_at
		&& GameUtils::IsFeatureUnlocked(*table->data.unlock_at) && UIUtils::HasContent(table->data.rewards) && DataManager::GetCommon().GetInt(STARTER_BOUGHT) != 1;
}

bool StarterPackV2Manager::CanAutoPopup() {
	if (autoPopupCalled || !IsStarterOffered()) {
		return false;
	}
	if (DataManager::GetCommon().GetString(STARTER_END).empty()) {
		if (GameUtils::IsRestaurantUnLocked(SECOND_RESTAURANT)) {
			return false;
		}
		OfferTimes::Set(DataManager::GetCommon(), STARTER_END, GameConfigManager::Get<TableStarterPackV2>()->data.count_down);
	} else if (GetTimeCountDown() <= 0) {
		return false;
	}
	autoPopupCalled = true;
	return true;
}

bool StarterPackV2Manager::CanShowButton(TimeSpan& timeLeft) {
	int seconds = IsStarterOffered() ? GetTimeCountDown() : 0;
	timeLeft = TimeSpan::FromSeconds(seconds);
	return seconds > 0;
}

int StarterPackV2Manager::GetTimeCountDown() {
	auto table = GameConfigManager::Get<TableStarterPackV2>();
	auto end = OfferTimes::Get(DataManager::GetCommon(), STARTER_END, table ? table->data.count_down : INT_MAX);
	return end ? OfferTimes::GetSecondsUntil(*end) : -1;
}

void StarterPackV2Manager::OnBuy() {
	DataManager::GetCommon().SetInt(STARTER_BOUGHT, 1);
}
