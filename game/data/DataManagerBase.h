#pragma once

#include "engine/values/OrderedMap.h"

#include <optional>
#include <string>

// The base of every feature's store of player data: whole numbers, fractions and texts by key. A store has a prefix of
// its own, such as "cr"; its three dictionaries are JSON documents in the preferences under "cr_i", "cr_f" and "cr_s".
// Each is read on first use. Every set and delete brings its document up to date at once and notes the change for the
// cloud save, so a feature never has to save anything. Main thread only; nothing here raises an error.
class DataManagerBase {
public:
	template <class T>
	using Values = OrderedMap<std::string, T>;

	DataManagerBase() = default;
	explicit DataManagerBase(const std::string& prefix) { SetPrefix(prefix); }
	virtual ~DataManagerBase() = default;
	DataManagerBase(const DataManagerBase&) = delete;
	DataManagerBase& operator=(const DataManagerBase&) = delete;

	// A missing key stores the default, which the cloud save learns too.
	int GetInt(const std::string& key, int missing);
	std::string GetString(const std::string& key, const std::string& missing);
	// A missing key reads as 0 or an empty text, and nothing is stored.
	int GetInt(const std::string& key);
	float GetFloat(const std::string& key);
	std::string GetString(const std::string& key);

	void SetInt(const std::string& key, int value);
	void SetFloat(const std::string& key, float value);
	void SetString(const std::string& key, const std::string& value);

	// Whether there is any value of this key: the same key may have a number and a text.
	bool HasKey(const std::string& key);
	void Delete(const std::string& key);
	// Empties the store. The cloud save isn't told.
	virtual void DeleteAll();

	// A class that has always the same prefix overrides the second one.
	virtual void SetPrefix(const std::string& newPrefix) { prefix = newPrefix; }
	virtual std::string GetStorageKeyPrefix() const { return prefix; }
	std::string GetIntStorageKey() const { return GetStorageKeyPrefix() + "_i"; }
	std::string GetFloatStorageKey() const { return GetStorageKeyPrefix() + "_f"; }
	std::string GetStringStorageKey() const { return GetStorageKeyPrefix() + "_s"; }

	// Replaces everything in memory by these documents. An empty text means the one in the preferences: without any,
	// the store is read anew. Overriding classes repeat the defaults.
	virtual void LoadAllDatas(const std::string& intText = {}, const std::string& floatText = {}, const std::string& stringText = {});

	// The documents as the cloud save carries them.
	std::string IntValuesToJson();
	std::string FloatValuesToJson();
	std::string StringValuesToJson();

	// A store with records of its own keeps them under this key, and gives their text to the cloud save. Empty without.
	virtual std::string GetRecordKey() const { return {}; }
	virtual std::string RecordsToJson() { return {}; }

	// For looking at another save's documents: whatever is read or set stays in memory, and no one is told.
	//
	//	DataRestaurant server;
	//	server.isOnlyInMemory = true;
	//	server.LoadAllDatas(text, "{}", "{}");
	//	int levels = server.GetLevels();
	bool isOnlyInMemory = false;

protected:
	// Note a change for the cloud save. A store that has a journal of its own overrides them.
	virtual void SetIntSync(const std::string& key, int value);
	virtual void SetFloatSync(const std::string& key, float value);
	virtual void SetStringSync(const std::string& key, const std::string& value);

	std::string prefix;

private:
	Values<int>& Ints();
	Values<float>& Floats();
	Values<std::string>& Strings();

	// Absent until first use.
	std::optional<Values<int>> intValues;
	std::optional<Values<float>> floatValues;
	std::optional<Values<std::string>> stringValues;

	// --- nothing calls these yet ---
public:
	// A missing key stores the default, which the cloud save learns too.
	float GetFloat(const std::string& key, float missing);
};
