#include "game/quests/DailyQuestCategory.h"

#include "engine/values/Clock.h"
#include "engine/values/Format.h"
#include "game/ads/IronSourceController.h"
#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/foundation/DateTimeUtils.h"
#include "game/quests/DataDailyQuest.h"
#include "game/quests/TableDailyQuest.h"

// The quests changed today, and since when "today" is counted.
static const char* const COUNT = "ad_count_new";
static const char* const TIME = "ad_time_new";

static DataDailyQuest& Store() {
	return *DataManager::Get<DataDailyQuest>();
}

static std::string KeyOf(const char* key, DailyQuestType type) {
	return key + ToText(int(type));
}

int DailyQuestCategory::GetWatchAdsTimeRemainV2() {
	DateTime start;
	bool isKnown = DateTimeUtils::TryParseExactFormat(Store().GetString(TIME), start);
	if (isKnown && start.Date() == Clock::Today()) {
		return Store().GetInt(COUNT);
	}
	if (isKnown) {
		Store().SetInt(COUNT, 0);
	}
	Store().SetString(TIME, DateTimeUtils::ToStringFormatExact(Clock::Now()));
	return Store().GetInt(COUNT);
}

bool DailyQuestCategory::IsWatchAdsToRefreshAvailableV2() {
	auto table = GameConfigManager::Get<TableDailyQuest>();
	return table && GetWatchAdsTimeRemainV2() < table->watchAdTimes;
}

bool DailyQuestCategory::IsWatchAdsRefreshAvailableButton() {
	return IsWatchAdsToRefreshAvailableV2() && IronSourceController::IsRewardVideoAvailable("DailyQuest");
}

void DailyQuestCategory::CountAdTimeV2() {
	Store().SetInt(COUNT, Store().GetInt(COUNT) + 1);
}

void DailyQuestCategory::ResetWatchAdsAvailableV2() {
	Store().SetInt(COUNT, 0);
	Store().SetString(TIME, "");
}

void DailyQuestCategory::CountWatchAdTimes(DailyQuestType type) {
	std::string end = KeyOf("ad_time", type);
	auto table = GameConfigManager::Get<TableDailyQuest>();
	if (table && Store().GetString(end).empty()) {
		Store().SetString(end, DateTimeUtils::ToStringFormatExact(Clock::Now().AddSeconds(table->watchAdResetInterval)));
	}
	std::string count = KeyOf("ad_count", type);
	Store().SetInt(count, Store().GetInt(count) + 1);
}

void DailyQuestCategory::ResetDateTimeWatchAd(DailyQuestType type) {
	Store().SetString(KeyOf("ad_time", type), "");
	Store().SetInt(KeyOf("ad_count", type), 0);
}
