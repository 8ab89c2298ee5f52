#include "game/tour/WorldTourHeartController.h"

#include "engine/ui/Text.h"
#include "engine/values/Clock.h"
#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Texts.h"
#include "game/data/TableGlobal.h"
#include "game/data/TableStore.h"
#include "game/foundation/DateTimeUtils.h"
#include "game/foundation/EventManager.h"
#include "game/tour/DataWorldTourProgress.h"
#include "game/tour/WorldTourManager.h"

#include <algorithm>
#include <limits>

static DataWorldTourProgress* Store() {
	return DataManager::Get<DataWorldTourProgress>();
}

static HeartCfg GetFreeTime() {
	auto table = GameConfigManager::Get<TableStore>();
	return table ? table->heartCfg : HeartCfg();
}

// Whole seconds, however far apart the two are: a text that is no time reads as the year 1.
static int CountSeconds(DateTime from, DateTime to) {
	constexpr double most = std::numeric_limits<int>::max();
	return int(std::clamp((to - from).TotalSeconds(), -most, most));
}

static DateTime ReadMoment(const char* key) {
	DateTime time;
	DateTimeUtils::TryParseExactFormat(Store()->GetString(key), time);
	return time;
}

static void StoreMoment(const char* key, DateTime time) {
	Store()->SetString(key, DateTimeUtils::ToStringFormatExact(time));
}

static void ForgetMoment(const char* key) {
	if (!Store()->GetString(key).empty()) {
		Store()->SetString(key, "");
	}
}

// --- hearts ---

int WorldTourHeartController::MaxHeart() {
	return WorldTourManager::GetSettings().world_tour_max_live;
}

int WorldTourHeartController::GetCurrentHeart() {
	return Store()->GetTotalHearts();
}

bool WorldTourHeartController::CheckMaxHeart() {
	return GetCurrentHeart() >= MaxHeart();
}

void WorldTourHeartController::IsHasHeartOrInfinityHeart(Action<> ifTrue, Action<> ifFalse) {
	CheckHasTimeInfinity() || GetCurrentHeart() > 0 ? ifTrue() : ifFalse();
}

void WorldTourHeartController::AddHeart(int numheart) {
	Store()->SetTotalHearts(std::min(GetCurrentHeart() + numheart, MaxHeart()));
	EventManager::RaiseOnHeartChangeEvent();
}

void WorldTourHeartController::SubHeart() {
	if (CheckHasTimeInfinity()) {
		return;
	}
	SetTimeHeart();
	if (GetCurrentHeart() > 0) {
		Store()->SetTotalHearts(GetCurrentHeart() - 1);
	}
	EventManager::RaiseOnHeartChangeEvent();
}

void WorldTourHeartController::SetNumHeart(int numHeart) {
	if (numHeart < MaxHeart()) {
		SetTimeHeart();
	}
	Store()->SetTotalHearts(std::min(numHeart, MaxHeart()));
}

// --- the next heart ---

int WorldTourHeartController::GetRefillInterval() {
	constexpr int HOUR = 3600;
	const int interval = WorldTourManager::GetSettings().world_tour_live_refill_interval;
	return interval > 0 ? interval : HOUR;
}

// A clock that was set back since would make the player wait for that, too: the time starts anew.
static int CountSecondsWaited() {
	const DateTime now = Clock::Now();
	const DateTime start = ReadMoment(WorldTourHeartController::KeyTimeHeart);
	if (start > now) {
		StoreMoment(WorldTourHeartController::KeyTimeHeart, now);
		return 0;
	}
	return CountSeconds(start, now);
}

void WorldTourHeartController::Refill() {
	if (!CheckMaxHeart()) {
		SetTimeHeart(); // progress from elsewhere may lack it
		const int arrived = CountSecondsWaited() / GetRefillInterval();
		if (arrived > 0) {
			StoreMoment(KeyTimeHeart, Clock::Now());
			AddHeart(std::min(arrived, MaxHeart()));
		}
	}
	if (CheckMaxHeart()) {
		DeleteKeyCountTime();
	}
}

int WorldTourHeartController::GetTimeRemainHeart() {
	return CheckHasTimeHeart() ? std::max(GetRefillInterval() - CountSecondsWaited(), 0) : 0;
}

void WorldTourHeartController::SetTimeHeart() {
	if (!CheckHasTimeHeart()) {
		StoreMoment(KeyTimeHeart, Clock::Now());
	}
}

bool WorldTourHeartController::CheckHasTimeHeart() {
	return !GetTimeHeart().empty();
}

std::string WorldTourHeartController::GetTimeHeart() {
	return Store()->GetString(KeyTimeHeart);
}

void WorldTourHeartController::DeleteKeyCountTime() {
	ForgetMoment(KeyTimeHeart);
}

void WorldTourHeartController::OnCountTimeHeart(Ref<Text> label, int timeSeconds) {
	label->SetText(GameUtils::GetTimeStringMapBtn(timeSeconds));
}

// --- unlimited hearts ---

bool WorldTourHeartController::CheckHasTimeInfinity() {
	return GetTotalTimeRemainInfinity() > 0;
}

int WorldTourHeartController::GetTotalTimeRemainInfinity() {
	const int left = CountSeconds(Clock::Now(), ReadMoment(KeyTimeInfinity));
	if (left > 0) {
		return left;
	}
	DeleteKeyCountInfinity();
	return 0;
}

void WorldTourHeartController::AddTimeSecondsInfinity(int secondsTime) {
	const int left = GetTotalTimeRemainInfinity();
	if (int limit = GetFreeTime().limitInfinity; limit > 0) {
		secondsTime = std::min(secondsTime, limit - left);
	}
	StoreMoment(KeyTimeInfinity, (left > 0 ? ReadMoment(KeyTimeInfinity) : Clock::Now()).AddSeconds(secondsTime));
}

void WorldTourHeartController::SetTimeInfinity(int numSecond) {
	DeleteKeyCountInfinity();
	AddTimeSecondsInfinity(numSecond);
}

void WorldTourHeartController::DeleteKeyCountInfinity() {
	ForgetMoment(KeyTimeInfinity);
}

// --- the free time of each day ---

int WorldTourHeartController::CheckHasTimeInfinityDaily() {
	const HeartCfg settings = GetFreeTime();
	const DateTime start = Clock::Today() + TimeSpan(settings.hStart, settings.mStart, settings.sStart);
	const int left = CountSeconds(Clock::Now(), start.AddSeconds(settings.durationInfinity));
	return left > settings.durationInfinity ? 0 : left;
}

bool WorldTourHeartController::CheckAddHeartInfinityDaily() {
	constexpr int DAY = 24 * 3600;
	return CountSeconds(ReadMoment(KeyAddInfinityHeartDaily), Clock::Now()) <= DAY;
}

int WorldTourHeartController::GetTimeRemainInfinityDaily() {
	const int left = CheckHasTimeInfinityDaily();
	if (left > 0 && !CheckAddHeartInfinityDaily()) {
		AddTimeSecondsInfinity(left);
		StoreMoment(KeyAddInfinityHeartDaily, Clock::Now());
	}
	return left;
}

// --- videos ---

bool WorldTourManager::IsUseNewLiveSystem() {
	return GetSettings().world_tour_new_live_system == 1;
}

bool WorldTourManager::CanWatchAdsHeart() {
	if (ReadMoment("time_watch").Date() == Clock::Today()) {
		return Store()->GetInt("watch_ads_c") < GetSettings().world_tour_max_watch_ads_per_day;
	}
	if (Store()->GetInt("watch_ads_c") > 0) {
		Store()->SetInt("watch_ads_c", 0);
	}
	return true;
}

void WorldTourManager::OnWatchAdsHeartSuccess() {
	Store()->SetInt("watch_ads_c", Store()->GetInt("watch_ads_c") + 1);
	StoreMoment("time_watch", Clock::Now());
}
