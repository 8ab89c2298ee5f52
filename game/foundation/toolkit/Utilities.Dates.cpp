#include "game/foundation/toolkit/Utilities.Dates.h"

#include "engine/storage/Preferences.h"
#include "engine/values/Clock.h"
#include "engine/values/Format.h"

namespace QuillBarrow {
	namespace {
		std::string TodayText() {
			return Clock::Now().ToText("d");
		}

		std::string HourText() {
			return Format("{0} {1}h", TodayText(), Clock::Now().Hour());
		}

		// Whether the key holds this text. If not, and isMarking is set, it does from now on.
		bool WasMarked(const std::string& key, const std::string& text, bool isMarking) {
			if (Preferences::GetString(key) == text) {
				return true;
			}
			if (isMarking) {
				Preferences::SetString(key, text);
			}
			return false;
		}
	}

	bool Utilities::WasPrefToday(const std::string& key, bool setToday) {
		return WasMarked(key, TodayText(), setToday);
	}

	void Utilities::SetPrefToday(const std::string& key) {
		Preferences::SetString(key, TodayText());
	}

	bool Utilities::WasPrefToday_Hour(const std::string& key, bool setToday) {
		return WasMarked(key, HourText(), setToday);
	}

	void Utilities::SetPrefToday_Hour(const std::string& key) {
		Preferences::SetString(key, HourText());
	}
}
