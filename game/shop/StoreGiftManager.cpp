#include "game/shop/StoreGiftManager.h"

#include "game/data/DataManager.h"
#include "game/foundation/DateTimeUtils.h"
#include "game/shop/OfferTimes.h"

static constexpr const char* TAKEN = "store_gift_time";
static constexpr const char* WINS = "level_win";

static DataManagerBase& GetStore() {
	return *DataManager::GetDataModel()->store;
}

bool StoreGiftManager::HasReward() {
	return IsPassDays() && GetStore().GetInt(WINS) > 1;
}

bool StoreGiftManager::IsPassDays() {
	return (DateTimeUtils::GetTomorrowTimeStamp() - GetDailyGiftTime()).TotalSeconds() >= 1;
}

DateTime StoreGiftManager::GetDailyGiftTime() {
	DateTime time;
	OfferTimes::Get(GetStore(), TAKEN, time);
	return time;
}

void StoreGiftManager::SaveTimeRewards() {
	GetStore().SetString(TAKEN, DateTimeUtils::ToStringFormatExact(DateTimeUtils::GetTomorrowTimeStamp()));
	GetStore().SetInt(WINS, 0);
}
