#include "game/foundation/toolkit/Utilities.Calendar.h"

#include "engine/storage/Preferences.h"
#include "engine/values/Clock.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"

namespace QuillBarrow {
	static double tickStart = 0;

	DateTime Utilities::UnixTimeToDateTime(int64_t javaTimeStamp) {
		return DateTime::FromUnixMilliseconds(javaTimeStamp / 1000 * 1000).WithKind(TimeKind::Unspecified);
	}

	int Utilities::GetWeekOfYear(DateTime time) {
		return time.WeekOfYear();
	}

	DateTime Utilities::FirstDateOfWeek() {
		DateTime today = Clock::Today();
		int daysSinceMonday = (int(today.DayOfWeek()) + 6) % 7;
		return today.AddDays(-daysSinceMonday);
	}

	std::string Utilities::GetTimeSpanString(TimeSpan timeSpan, bool showDays, bool showHours, bool showMinutes) {
		std::string text;
		if (timeSpan.Days() > 0 || showDays) {
			text += Format("{0}d ", timeSpan.Days());
		}
		if (timeSpan.Hours() > 0 || showDays || showHours) {
			text += Format("{0}h ", timeSpan.Hours());
		}
		if (timeSpan.Minutes() > 0 || showDays || showHours || showMinutes) {
			text += Format("{0}m ", timeSpan.Minutes());
		}
		if (timeSpan.Days() == 0 && timeSpan.Seconds() > 0) {
			text += Format("{0}s ", timeSpan.Seconds());
		}
		return text.empty() ? "0s" : Strings::Trim(text);
	}

	std::string Utilities::GetTimeSpanString(int seconds, bool showDays, bool showHours, bool showMinutes) {
		return GetTimeSpanString(TimeSpan::FromSeconds(seconds), showDays, showHours, showMinutes);
	}

	float Utilities::TimeTick(bool isStart) {
		double now = Clock::RealSeconds();
		if (isStart) {
			tickStart = now;
		}
		return float(now - tickStart);
	}

	std::string Utilities::GetMonthName(int month, int year, std::string_view format) {
		if (month < 1 || month > 12) {
			::Log::Error("(GetMonthName) error!");
			return "";
		}
		return DateTime(year < 1 ? Clock::Now().Year() : year, month, 1).ToText(format);
	}

	DateTime Utilities::Parse(std::string_view value, DateTime defaultValue) {
		return DateTime::Parse(value).value_or(defaultValue);
	}

	bool Utilities::GetPlayerPrefsBool(const std::string& key, bool defaultValue) {
		return Preferences::GetInt(key, defaultValue ? 1 : 0) == 1;
	}

	void Utilities::SetPlayerPrefsBool(const std::string& key, bool value) {
		Preferences::SetInt(key, value ? 1 : 0);
	}
}
