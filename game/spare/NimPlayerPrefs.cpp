/*
 * Reads and writes single values through Preferences, and can save at once after a write. Booleans
 * travel as ints, and doubles and dates as texts, so their setters pass saveImmediately on to
 * SetInt or SetString, which do the saving. The getters take the value to return when nothing
 * usable is stored.
 */
#include "game/spare/NimPlayerPrefs.h"

#include "engine/storage/Preferences.h"
#include "engine/values/Format.h"

namespace Nim::Tools {
	void NimPlayerPrefs::SetInt(const std::string& key, int value, bool saveImmediately) {
		Preferences::SetInt(key, value);
		if (saveImmediately) {
			Save();
		}
	}

	int NimPlayerPrefs::GetInt(const std::string& key, int missing) {
		return Preferences::GetInt(key, missing);
	}

	void NimPlayerPrefs::SetBool(const std::string& key, bool value, bool saveImmediately) {
		SetInt(key, value ? 1 : 0, saveImmediately);
	}

	bool NimPlayerPrefs::GetBool(const std::string& key, bool missing) {
		// The fallback goes through the same 1 or 0 as a stored value. Only 1 counts as true, so a
		// 2 stored under this key reads as false.
		return GetInt(key, missing ? 1 : 0) == 1;
	}

	void NimPlayerPrefs::SetFloat(const std::string& key, float value, bool saveImmediately) {
		Preferences::SetFloat(key, value);
		if (saveImmediately) {
			Save();
		}
	}

	float NimPlayerPrefs::GetFloat(const std::string& key, float missing) {
		return Preferences::GetFloat(key, missing);
	}

	void NimPlayerPrefs::SetString(const std::string& key, const std::string& value, bool saveImmediately) {
		Preferences::SetString(key, value);
		if (saveImmediately) {
			Save();
		}
	}

	std::string NimPlayerPrefs::GetString(const std::string& key, const std::string& missing) {
		return Preferences::GetString(key, missing);
	}

	void NimPlayerPrefs::SetDouble(const std::string& key, double value, bool saveImmediately) {
		// Kept as text, because SetFloat would cut the value down to a float's precision.
		SetString(key, ToText(value, "R"), saveImmediately);
	}

	double NimPlayerPrefs::GetDouble(const std::string& key, double missing) {
		return ParseDouble(GetString(key)).value_or(missing);
	}

	void NimPlayerPrefs::SetDateTime(const std::string& key, DateTime value, bool saveImmediately) {
		// The binary form of a date is a 64-bit number, too wide for SetInt.
		SetString(key, ToText(value.ToBinary()), saveImmediately);
	}

	DateTime NimPlayerPrefs::GetDateTime(const std::string& key, DateTime missing) {
		std::optional<int64_t> binary = ParseLong(GetString(key));
		// Asks whether a number was read, not whether it differs from zero, so a stored 0 becomes
		// FromBinary(0) and not the fallback.
		return binary ? DateTime::FromBinary(*binary) : missing;
	}

	bool NimPlayerPrefs::HasKey(const std::string& key) {
		return Preferences::HasKey(key);
	}

	void NimPlayerPrefs::DeleteKey(const std::string& key) {
		Preferences::DeleteKey(key);
	}

	void NimPlayerPrefs::DeleteAll() {
		// This also clears what other code wrote to Preferences directly, such as the day that
		// NewDayCountDownTime remembers.
		Preferences::DeleteAll();
	}

	void NimPlayerPrefs::Save() {
		Preferences::Save();
	}
}
