#include "game/economy/HeartPack.h"

#include "engine/values/Clock.h"
#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableStoreCommon.h"
#include "game/foundation/DateTimeUtils.h"

#include <algorithm>

static TableStoreCommon GetPackSettings() {
	auto table = GameConfigManager::Get<TableStoreCommon>();
	return table ? *table : TableStoreCommon();
}

// Today's month and day, as in "1219". Other days have the same key: "111" is both 11 January and 1 November, and each year has it
// again. So the count under it holds only if the time under it is of today.
static std::string GetDayKey() {
	DateTime today = Clock::Today();
	return std::to_string(today.Month()) + std::to_string(today.Day());
}

static DateTime GetLastTime() {
	DateTime time;
	DateTimeUtils::TryParseExactFormat(DataManager::GetCommon().GetString(GetDayKey()), time);
	return time;
}

static int CountToday() {
	return GetLastTime().Date() == Clock::Today() ? DataManager::GetCommon().GetInt("keyBuyIAPHeart" + GetDayKey()) : 0;
}

int HeartPack::GetLeftToday() {
	return std::max(GetPackSettings().dailyLimitBuyHeart - CountToday(), 0);
}

bool HeartPack::IsOffered() {
	TableStoreCommon settings = GetPackSettings();
	DateTime now = Clock::Now();
	DateTime last = GetLastTime(); // later than now when the clock was set back: that is no reason to wait longer
	bool isTooSoon = CountToday() > 0 && last <= now && last.AddSeconds(settings.timespaceBuyHeart) > now;
	return settings.timeInfinitiBuyHeart > 0 && GetLeftToday() > 0 && !isTooSoon;
}

GameRewards HeartPack::GetRewards() {
	GameRewards rewards;
	rewards.config.push_back({.type = REWARD_TYPE::HEART, .quantity = GetPackSettings().timeInfinitiBuyHeart});
	return rewards;
}

void HeartPack::CountTaken() {
	DataCommon& common = DataManager::GetCommon();
	common.SetInt("keyBuyIAPHeart" + GetDayKey(), CountToday() + 1); // before the time, by which CountToday goes
	common.SetString(GetDayKey(), DateTimeUtils::ToStringFormatExact(Clock::Now()));
}
