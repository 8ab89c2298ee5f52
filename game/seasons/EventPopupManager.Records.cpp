#include "engine/storage/Json.h"
#include "engine/storage/Preferences.h"
#include "engine/values/Clock.h"
#include "game/foundation/DateTimeUtils.h"
#include "game/seasons/EventPopupManager.h"

#include <algorithm>

// Which popups were shown when, and which ones the player doesn't want to see. Belongs to this device, so it stays after a logout.

static constexpr const char* SHOWN_TIMES = "event_show_times_key";
static constexpr const char* VIEWED = "event_list_viewed_ids";
static constexpr const char* UNWANTED = "event_setting_key";
static constexpr const char* EVER_SHOWN = "event_show_ids";

using ShownTimes = std::map<int, EventPopupManager::EventPopupShownData>;
using Unwanted = std::map<int, std::string>; // by the popup's id, the day on which the player doesn't want to see it; empty: any day

template <class Values>
static Values ReadNoted(const char* key) {
	Values values;
	Guard(key, [&] { values = Json::Read<Values>(Preferences::GetString(key)).value_or(Values()); });
	return values;
}

template <class Values>
static void WriteNoted(const char* key, const Values& values) {
	Preferences::SetString(key, ToJson(values));
}

static std::string GetNowText() {
	return DateTimeUtils::ToStringFormatExact(Clock::Now());
}

static std::string GetTodayText() {
	return DateTimeUtils::ToShortDateStringExact(Clock::Now());
}

static DateTime ReadMoment(const std::string& text) {
	DateTime time;
	DateTimeUtils::TryParseExactFormat(text, time);
	return time;
}

// --- how often ---

void EventPopupManager::CountEventPopupShownTimes(const EventPopupData& data, const EventPopupCondition& condition) {
	if (condition.show_limit_per_day == 0 && condition.show_after_seconds == 0) {
		return;
	}
	auto shown = ReadNoted<ShownTimes>(SHOWN_TIMES);
	shown[data.id] = {GetNowText(), shown[data.id].showTimes + 1};
	WriteNoted(SHOWN_TIMES, shown);
}

bool EventPopupManager::IsReachLimitShowBySeconds(int id, int seconds) {
	const DateTime last = ReadMoment(ReadNoted<ShownTimes>(SHOWN_TIMES)[id].date);
	return seconds != 0 && last != DateTime() && (Clock::Now() - last).TotalSeconds() <= seconds;
}

// Each day counts from 0. The stored time becomes the present one then, which show_after_seconds goes by, too.
bool EventPopupManager::IsReachLimitShowTimesInDay(int id, int limit) {
	auto shown = ReadNoted<ShownTimes>(SHOWN_TIMES);
	if (limit <= 0 || !shown.contains(id)) {
		return false;
	}
	if (ReadMoment(shown[id].date).Date() != Clock::Now().Date()) {
		shown[id] = {GetNowText()};
		WriteNoted(SHOWN_TIMES, shown);
	}
	return shown[id].showTimes >= limit;
}

void EventPopupManager::AddToListShowIds(int id) {
	if (!IsShowThisEventId(id)) {
		auto ids = ReadNoted<std::vector<int>>(EVER_SHOWN);
		ids.push_back(id);
		WriteNoted(EVER_SHOWN, ids);
	}
}

bool EventPopupManager::IsShowThisEventId(int id) {
	const auto ids = ReadNoted<std::vector<int>>(EVER_SHOWN);
	return std::ranges::find(ids, id) != ids.end();
}

// --- marks ---

bool EventPopupManager::IsViewedId(int id) {
	return ReadNoted<ShownTimes>(VIEWED).contains(id);
}

bool EventPopupManager::IsPassTimeNextViewOrOtherDay(int id, bool showIfOtherDay) {
	const DateTime from = ReadMoment(ReadNoted<ShownTimes>(VIEWED)[id].date);
	return showIfOtherDay ? from.Date() != Clock::Now().Date() : from <= Clock::Now();
}

void EventPopupManager::AddIdToListViewedIds(int id, const EventPopupShownData& mark) {
	auto marks = ReadNoted<ShownTimes>(VIEWED);
	marks[id] = mark;
	WriteNoted(VIEWED, marks);
}

void EventPopupManager::ClearViewedIds(const std::string& json) {
	std::vector<int> ids;
	Guard("clear_view_ids", [&] { ids = Json::Read<std::vector<int>>(json).value_or(ids); });
	if (ids.empty()) {
		return;
	}
	auto marks = ReadNoted<ShownTimes>(VIEWED);
	std::erase_if(marks, [&ids](const auto& mark) { return std::ranges::find(ids, mark.first) != ids.end(); });
	WriteNoted(VIEWED, marks);
}

// --- what the player doesn't want to see ---

void EventPopupManager::SaveEventPoupSettings(EVENT_POPUP_SETTING setting, const EventPopupData& data) {
	if (setting == EVENT_POPUP_SETTING::NONE) {
		return;
	}
	auto unwanted = ReadNoted<Unwanted>(UNWANTED);
	unwanted[data.id] = setting == EVENT_POPUP_SETTING::DONT_SHOW_TODAY ? GetTodayText() : "";
	WriteNoted(UNWANTED, unwanted);
}

bool EventPopupManager::ContainInIgnoredSetting(int id) {
	return ReadNoted<Unwanted>(UNWANTED).contains(id);
}

bool EventPopupManager::IsSameDayShown(int id) {
	return ReadNoted<Unwanted>(UNWANTED)[id] == GetTodayText();
}
