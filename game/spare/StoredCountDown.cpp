/*
 * Keeps a countdown as the moment of its end, stored as text in Preferences, so that nothing has
 * to run in between. StoreEnd writes that moment, and GetTimeSinceEnd reads it back and compares
 * it with the clock.
 */
#include "game/spare/StoredCountDown.h"

#include "engine/storage/Preferences.h"
#include "engine/values/Clock.h"
#include "engine/values/Format.h"

using Nim::Utilities::TimeType;

namespace Nim::Tools {
	float StoredCountDown::GetTimeFactor(TimeType type) {
		switch (type) {
			case TimeType::Year: return 31'536'000;
			// A month counts as 30 days and a year as 365.
			case TimeType::Month: return 2'592'000;
			case TimeType::Day: return 86'400;
			case TimeType::Hours: return 3600;
			case TimeType::Minutes: return 60;
			default: return 1;
		}
	}

	void StoredCountDown::StoreEnd(const std::string& key, double seconds) {
		Preferences::SetString(key, Clock::Now().AddSeconds(seconds).ToText());
	}

	TimeSpan StoredCountDown::GetTimeSinceEnd(const std::string& key) {
		std::string text = Preferences::GetString(key);
		auto end = DateTime::ParseExact(text, "G");
		if (!end) {
			throw Error("\"" + text + "\" under " + key + " is no date and time");
		}
		// With 90 seconds still to go this gives -90 seconds.
		return Clock::Now() - *end;
	}

	std::string StoredCountDown::GetClockText(TimeSpan left) {
		return Format("{0:D2}:{1:D2}:{2:D2}", left.Hours(), left.Minutes(), left.Seconds());
	}
}
