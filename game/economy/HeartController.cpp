#include "game/economy/HeartController.h"

#include "engine/ui/Text.h"
#include "engine/values/Clock.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/data/TableStore.h"
#include "game/foundation/DateTimeUtils.h"
#include "game/foundation/EventManager.h"
#include "game/services/DeviceNotification.h"
#include "game/ui/countdowns/CountDownTimeUtil.h"
#include "game/ui/texts/I18nExtension.h"

#include <algorithm>
#include <limits>

static HeartCfg GetSettings() {
	auto table = GameConfigManager::Get<TableStore>();
	return table ? table->heartCfg : HeartCfg();
}

// Whole seconds, however far apart the two are: a text that is no time reads as the year 1.
static int GetSeconds(DateTime from, DateTime to) {
	constexpr double most = std::numeric_limits<int>::max();
	return int(std::clamp((to - from).TotalSeconds(), -most, most));
}

static DateTime ReadTime(const char* key) {
	DateTime time;
	DateTimeUtils::TryParseExactFormat(DataManager::GetDataCurrency()->GetString(key), time);
	return time;
}

static void StoreTime(const char* key, DateTime time) {
	DataManager::GetDataCurrency()->SetString(key, DateTimeUtils::ToStringFormatExact(time));
}

static void ForgetTime(const char* key) {
	DataCurrency* wallet = DataManager::GetDataCurrency();
	if (!wallet->GetString(key).empty()) {
		wallet->SetString(key, "");
	}
}

// --- hearts ---

int HeartController::GetCurrentHeart() {
	return DataManager::GetDataCurrency()->GetHeart();
}

bool HeartController::CheckMaxHeart() {
	return GetCurrentHeart() >= MaxHeart;
}

void HeartController::IsHasHeartOrInfinityHeart(Action<> ifTrue, Action<> ifFalse) {
	CheckHasTimeInfinity() || GetCurrentHeart() > 0 ? ifTrue() : ifFalse();
}

void HeartController::AddHeart(int numheart) {
	if (numheart >= MaxHeart - GetCurrentHeart()) {
		DataManager::GetDataCurrency()->SetHeart(MaxHeart);
		DeleteKeyCountTime(); // or the next lost heart would be back too early
		return;
	}
	DataManager::GetDataCurrency()->AddHeart(numheart);
	EventManager::RaiseOnHeartChangeEvent();
}

void HeartController::SubHeart() {
	if (CheckHasTimeInfinity()) {
		return;
	}
	SetTimeHeart();
	if (GetCurrentHeart() > 0) {
		DataManager::GetDataCurrency()->AddHeart(-1);
		CheckSetRunOutHeart();
	}
	EventManager::RaiseOnHeartChangeEvent();
}

void HeartController::SetNumHeart(int numHeart) {
	DataManager::GetDataCurrency()->SetHeart(std::min(numHeart, MaxHeart));
	CheckMaxHeart() ? DeleteKeyCountTime() : SetTimeHeart();
}

// --- the next heart ---

// Of the time for one heart. A clock that was set back since would make the player wait for that, too: the time starts anew.
static int GetSecondsWaited() {
	DateTime now = Clock::Now();
	DateTime start = ReadTime(HeartController::KeyTimeHeart);
	if (start > now) {
		StoreTime(HeartController::KeyTimeHeart, now);
		return 0;
	}
	return GetSeconds(start, now);
}

void HeartController::Refill() {
	auto table = GameConfigManager::Get<TableStore>();
	if (!table) {
		return; // not read yet: nobody knows how long a heart takes
	}
	if (CheckMaxHeart()) {
		DeleteKeyCountTime();
		return;
	}
	SetTimeHeart(); // progress from elsewhere may lack it
	int duration = table->heartCfg.durationRestore;
	int arrived = duration > 0 ? GetSecondsWaited() / duration : MaxHeart;
	if (arrived > 0) {
		StoreTime(KeyTimeHeart, Clock::Now());
		AddHeart(arrived);
	}
}

int HeartController::GetTimeRemainHeart() {
	return CheckHasTimeHeart() ? std::max(GetSettings().durationRestore - GetSecondsWaited(), 0) : 0;
}

void HeartController::SetTimeHeart() {
	if (!CheckHasTimeHeart()) {
		StoreTime(KeyTimeHeart, Clock::Now());
	}
}

bool HeartController::CheckHasTimeHeart() {
	return !GetTimeHeart().empty();
}

std::string HeartController::GetTimeHeart() {
	return DataManager::GetDataCurrency()->GetString(KeyTimeHeart);
}

void HeartController::DeleteKeyCountTime() {
	ForgetTime(KeyTimeHeart);
}

void HeartController::OnCountTimeHeart(Ref<Text> label, int timeSeconds) {
	label->SetText(CountDownTimeUtil::GetTimeEvent(timeSeconds));
}

// --- unlimited hearts ---

bool HeartController::CheckHasTimeInfinity() {
	return GetTimeRemainInfinityDaily() > 0 || GetTotalTimeRemainInfinity() > 0;
}

int HeartController::GetTotalTimeRemainInfinity() {
	DateTime now = Clock::Now();
	DateTime end = ReadTime(KeyTimeInfinity);
	if (end < now) {
		DeleteKeyCountInfinity();
		return 0;
	}
	// A clock that was set back, or right again, would make minutes last for years.
	int limit = GetSettings().limitInfinity;
	if (limit > 0 && GetSeconds(now, end) > limit) {
		SetTimeInfinity(limit);
		return limit;
	}
	return GetSeconds(now, end);
}

void HeartController::AddTimeSecondsInfinity(int secondsTime) {
	DateTime now = Clock::Now();
	DateTime end = std::max(now, ReadTime(KeyTimeInfinity));
	if (int limit = GetSettings().limitInfinity; limit > 0) {
		secondsTime = std::min(secondsTime, limit - GetSeconds(now, end));
	}
	StoreTime(KeyTimeInfinity, end + TimeSpan::FromSeconds(secondsTime));
}

void HeartController::SetTimeInfinity(int numSecond) {
	DeleteKeyCountInfinity();
	AddTimeSecondsInfinity(numSecond);
}

void HeartController::DeleteKeyCountInfinity() {
	ForgetTime(KeyTimeInfinity);
}

// --- the free time of each day ---

bool HeartController::IsRunOutHeartEver() {
	return DataManager::GetDataCurrency()->GetInt(KeyRunOutOfHeart, 0) == 1;
}

void HeartController::CheckSetRunOutHeart() {
	if (GetCurrentHeart() < 1) {
		DataManager::GetDataCurrency()->SetInt(KeyRunOutOfHeart, 1);
	}
}

static DateTime GetFreeTimeStart(const HeartCfg& settings) {
	return Clock::Today() + TimeSpan(settings.hStart, settings.mStart, settings.sStart);
}

int HeartController::CheckHasTimeInfinityDaily() {
	HeartCfg settings = GetSettings();
	int left = GetSeconds(Clock::Now(), GetFreeTimeStart(settings).AddSeconds(settings.durationInfinity));
	return left > settings.durationInfinity ? 0 : left;
}

bool HeartController::CheckAddHeartInfinityDaily() {
	return ReadTime(KeyAddInfinityHeartDaily).Date() == Clock::Today();
}

int HeartController::GetTimeRemainInfinityDaily() {
	if (!IsRunOutHeartEver()) {
		return -1;
	}
	int left = CheckHasTimeInfinityDaily();
	if (left > 0 && !CheckAddHeartInfinityDaily()) {
		AddTimeSecondsInfinity(left);
		StoreTime(KeyAddInfinityHeartDaily, Clock::Now());
	}
	return left;
}

// --- reminders ---

// Not at night, nor while hearts are free anyway.
void HeartController::CheckRegainHeartNotification() {
	DeviceNotification::Cancel(DeviceNotification::HEART_NOTIFICATION_ID);
	int left = GetTimeRemainHeart();
	if (GetCurrentHeart() > 0 || left < 1) {
		return;
	}
	DateTime now = Clock::Now();
	DateTime next = now.AddSeconds(left);
	HeartCfg settings = GetSettings();
	DateTime freeTime = GetFreeTimeStart(settings);
	if (next >= freeTime && next <= freeTime.AddSeconds(settings.durationInfinity)) {
		return;
	}
	DateTime today = Clock::Today();
	DateTime morning = today.AddHours(next >= today.AddHours(22) ? 24 + 8 : 8);
	double delay = (std::max(next, morning) - now).TotalSeconds();
	if (delay >= GetTotalTimeRemainInfinity()) {
		DeviceNotification::SendNotification(delay, I18nExtension::GetTextI18n("notification_heart_regain"), DeviceNotification::HEART_NOTIFICATION_ID);
	}
}

void HeartController::CheckInfinityHeartNoti() {
	GameConfigManager* configs = GameConfigManager::Instance();
	if (!IsRunOutHeartEver() || !configs || !configs->tableGlobal) {
		return;
	}
	const TableGlobal& settings = *configs->tableGlobal;
	DateTime time = Clock::Today() + TimeSpan(settings.heart_infinity_push_hour, settings.heart_infinity_push_min, settings.heart_infinity_push_sec);
	for (int day = 0; day < 15; day++) {
		double delay = (time.AddDays(day) - Clock::Now()).TotalSeconds();
		if (delay > 0) {
			DeviceNotification::SendNotification(delay, I18nExtension::GetTextI18n("heart_infinite_notification"),
				DeviceNotification::HEART_INFINITE_NOTIFICATION_ID, I18nExtension::GetTextI18n("heart_infinite_notification_title"));
		}
	}
}
