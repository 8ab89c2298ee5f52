#include "game/shop/StarterPackV2Manager.h"

#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/TableGlobal.h"
#include "game/shop/OfferTimes.h"
#include "game/shop/TableStarterPackV2.h"
#include "game/shop/UIUtils.Packs.h"

static constexpr const char* END = "stv2_time";
static constexpr const char* BOUGHT = "buy_stv2";
static constexpr int SECOND_RESTAURANT = 4; // who is there already needs no start any more

static DataManagerBase& GetStore() {
	return *DataManager::GetDataModel()->common;
}

static bool IsOffered() {
	auto table = GameConfigManager::Get<TableStarterPackV2>();
	return table && GameConfigManager::Instance()->tableGlobal->enable_starterpack_v2 != 0 && table->data.unlock_at
		&& GameUtils::IsFeatureUnlocked(*table->data.unlock_at) && UIUtils::HasContent(table->data.rewards) && GetStore().GetInt(BOUGHT) != 1;
}

bool StarterPackV2Manager::CanAutoPopup() {
	if (autoPopupCalled || !IsOffered()) {
		return false;
	}
	if (GetStore().GetString(END).empty()) {
		if (GameUtils::IsRestaurantUnLocked(SECOND_RESTAURANT)) {
			return false;
		}
		OfferTimes::Set(GetStore(), END, GameConfigManager::Get<TableStarterPackV2>()->data.count_down);
	} else if (GetTimeCountDown() <= 0) {
		return false;
	}
	autoPopupCalled = true;
	return true;
}

bool StarterPackV2Manager::CanShowButton(TimeSpan& timeLeft) {
	int seconds = IsOffered() ? GetTimeCountDown() : 0;
	timeLeft = TimeSpan::FromSeconds(seconds);
	return seconds > 0;
}

int StarterPackV2Manager::GetTimeCountDown() {
	auto table = GameConfigManager::Get<TableStarterPackV2>();
	DateTime end;
	return OfferTimes::Get(GetStore(), END, end, table ? table->data.count_down : INT_MAX) ? OfferTimes::GetSecondsUntil(end) : -1;
}

void StarterPackV2Manager::OnBuy() {
	GetStore().SetInt(BOUGHT, 1);
}
