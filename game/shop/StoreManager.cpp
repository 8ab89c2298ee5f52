#include "game/shop/StoreManager.h"

#include "engine/core/OfRun.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Texts.h"
#include "game/data/TableGlobal.h"
#include "game/foundation/DateTimeUtils.h"
#include "game/foundation/TimeUtils.h"

#include <optional>

static OfRun<bool> isNewReward; // the sale is over
static OfRun<std::optional<DateTime>> timeNewReward;

DateTime StoreManager::GetTimeNewReward() {
	if (!timeNewReward) {
		timeNewReward.emplace();
		DateTimeUtils::TryParseExact(GameConfigManager::GetGlobal().time_end_change_reward, *timeNewReward);
	}
	return *timeNewReward;
}

static constexpr const char* KEY_IS_OVER = "iapnr";

void StoreManager::CheckNewRewardLogic() {
	DataCurrency* wallet = DataManager::GetDataCurrency();
	if (!TimeUtils::GetUseServerTime()) {
		isNewReward = wallet->GetInt(KEY_IS_OVER) == 1; // as it was when the server last told
		canShowCountDown = false;
		return;
	}
	TimeSpan left = GetTimeNewReward() - TimeUtils::GetStableServerTime();
	isNewReward = left < TimeSpan();
	canShowCountDown = !isNewReward;
	if (wallet->GetInt(KEY_IS_OVER) != int(isNewReward)) {
		wallet->SetInt(KEY_IS_OVER, isNewReward);
	}
	if (canShowCountDown) {
		timeCountDownString = GameUtils::GetTimeStringByTimeSpan(left);
	}
}

bool StoreManager::IsNewIapReward() {
	const TableGlobal& settings = GameConfigManager::GetGlobal();
	return settings.force_new_iap_reward == 1 || (settings.enable_new_reward_logic != 0 && isNewReward);
}

bool StoreManager::NeedShowSale() {
	return !IsNewIapReward() && IsCountDown();
}

bool StoreManager::IsTimeShown() {
	return IsCountDown() && GameConfigManager::GetGlobal().enable_new_reward_logic != 0;
}

// --- nothing calls these yet ---

bool StoreManager::NeedShowNewPrice() {
	const TableGlobal& settings = GameConfigManager::GetGlobal();
	return settings.force_new_iap_reward == 1 || (settings.enable_new_reward_logic != 0 && DataManager::GetDataCurrency()->GetInt(KEY_IS_OVER) == 1);
}
