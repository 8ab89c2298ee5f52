#include "game/shop/StoreGiftManager.h"

#include "game/data/DataManager.h"
#include "game/foundation/DateTimeUtils.h"
#include "game/shop/OfferTimes.h"

static constexpr const char* GIFT_TAKEN = "store_gift_time";
static constexpr const char* WINS = "level_win";

bool StoreGiftManager::HasReward() {
	return IsPassDays() && DataManager::GetShop().GetInt(WINS) > 1;
}

bool StoreGiftManager::IsPassDays() {
	return (DateTimeUtils::GetTomorrowTimeStamp() - GetDailyGiftTime()).TotalSeconds() >= 1;
}

DateTime StoreGiftManager::GetDailyGiftTime() {
	return OfferTimes::Get(DataManager::GetShop(), GIFT_TAKEN).value_or(DateTime());
}

void StoreGiftManager::SaveTimeRewards() {
	DataManager::GetShop().SetString(GIFT_TAKEN, DateTimeUtils::ToStringFormatExact(DateTimeUtils::GetTomorrowTimeStamp()));
	DataManager::GetShop().SetInt(WINS, 0);
}
