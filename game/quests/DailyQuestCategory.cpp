#include "game/quests/DailyQuestCategory.h"

#include "engine/values/Clock.h"
#include "game/ads/IronSourceController.h"
#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/foundation/DateTimeUtils.h"
#include "game/quests/DataDailyQuest.h"
#include "game/quests/TableDailyQuest.h"

// The quests changed today, and since when "today" is counted.
static const char* const COUNT = "ad_count_new";
static const char* const TIME = "ad_time_new";

int DailyQuestCategory::GetWatchAdsTimeRemainV2() {
	DateTime start;
	bool isKnown = DateTimeUtils::TryParseExactFormat(DataDailyQuest::Get().GetString(TIME), start);
	if (isKnown && start.Date() == Clock::Today()) {
		return DataDailyQuest::Get().GetInt(COUNT);
	}
	if (isKnown) {
		DataDailyQuest::Get().SetInt(COUNT, 0);
	}
	DataDailyQuest::Get().SetString(TIME, DateTimeUtils::ToStringFormatExact(Clock::Now()));
	return DataDailyQuest::Get().GetInt(COUNT);
}

bool DailyQuestCategory::IsWatchAdsToRefreshAvailableV2() {
	auto table = GameConfigManager::Get<TableDailyQuest>();
	return table && GetWatchAdsTimeRemainV2() < table->watchAdTimes;
}

bool DailyQuestCategory::IsWatchAdsRefreshAvailableButton() {
	return IsWatchAdsToRefreshAvailableV2() && IronSourceController::IsRewardVideoAvailable("DailyQuest");
}

void DailyQuestCategory::CountAdTimeV2() {
	DataDailyQuest::Get().SetInt(COUNT, DataDailyQuest::Get().GetInt(COUNT) + 1);
}

void DailyQuestCategory::ResetWatchAdsAvailableV2() {
	DataDailyQuest::Get().SetInt(COUNT, 0);
	DataDailyQuest::Get().SetString(TIME, "");
}

void DailyQuestCategory::CountWatchAdTimes(DailyQuestType type) {
	std::string end = DataDailyQuest::KeyOf("ad_time", type);
	auto table = GameConfigManager::Get<TableDailyQuest>();
	if (table && DataDailyQuest::Get().GetString(end).empty()) {
		DataDailyQuest::Get().SetString(end, DateTimeUtils::ToStringFormatExact(Clock::Now().AddSeconds(table->watchAdResetInterval)));
	}
	std::string count = DataDailyQuest::KeyOf("ad_count", type);
	DataDailyQuest::Get().SetInt(count, DataDailyQuest::Get().GetInt(count) + 1);
}

void DailyQuestCategory::ResetDateTimeWatchAd(DailyQuestType type) {
	DataDailyQuest::Get().SetString(DataDailyQuest::KeyOf("ad_time", type), "");
	DataDailyQuest::Get().SetInt(DataDailyQuest::KeyOf("ad_count", type), 0);
}

// --- nothing calls these yet ---

int DailyQuestCategory::GetWatchAdsTimesAvailable(DailyQuestType type) {
	bool isCounting = !DataDailyQuest::Get().GetString(DataDailyQuest::KeyOf("ad_time", type)).empty();
	if (isCounting && GetDateTimeWatchAdForCate(type) <= Clock::Now()) {
		ResetDateTimeWatchAd(type);
	}
	auto table = GameConfigManager::Get<TableDailyQuest>();
	return table ? table->watchAdTimes - DataDailyQuest::Get().GetInt(DataDailyQuest::KeyOf("ad_count", type)) : 0;
}

DateTime DailyQuestCategory::GetDateTimeWatchAdForCate(DailyQuestType type) {
	DateTime end;
	DateTimeUtils::TryParseExactFormat(DataDailyQuest::Get().GetString(DataDailyQuest::KeyOf("ad_time", type)), end);
	return end;
}
