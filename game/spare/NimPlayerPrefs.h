#pragma once

#include "engine/storage/Json.h"
#include "engine/values/DateTime.h"

// Single preferences of any type. What is written with saveImmediately is on the disk when the call returns; everything
// else gets there with the frame. Features that keep progress have a store instead: see DataManagerBase.
namespace Nim::Tools::NimPlayerPrefs {
	inline const std::string DEFAULT_STRING;
	inline const DateTime DEFAULT_DATE_TIME;

	void SetInt(const std::string& key, int value, bool saveImmediately = false);
	int GetInt(const std::string& key, int missing = 0);
	void SetBool(const std::string& key, bool value, bool saveImmediately = false);
	bool GetBool(const std::string& key, bool missing = false);
	void SetFloat(const std::string& key, float value, bool saveImmediately = false);
	float GetFloat(const std::string& key, float missing = 0);
	void SetString(const std::string& key, const std::string& value, bool saveImmediately = false);
	std::string GetString(const std::string& key, const std::string& missing = DEFAULT_STRING);

	// Kept as texts. One that can't be read counts as missing.
	void SetDouble(const std::string& key, double value, bool saveImmediately = false);
	double GetDouble(const std::string& key, double missing = 0);
	void SetDateTime(const std::string& key, DateTime value, bool saveImmediately = false);
	DateTime GetDateTime(const std::string& key, DateTime missing = DEFAULT_DATE_TIME);

	// Records, as JSON.
	template <class T>
	void SetObjectValue(const std::string& key, const std::optional<T>& value, bool saveImmediately = false) {
		SetString(key, value ? ToJson(*value) : DEFAULT_STRING, saveImmediately);
	}
	template <class T>
	std::optional<T> GetObjectValue(const std::string& key) {
		return Json::Read<T>(GetString(key), key);
	}

	bool HasKey(const std::string& key);
	void DeleteKey(const std::string& key);
	void DeleteAll();
	void Save();
}
