#include "game/data/DataUtils.h"

#include "engine/storage/Json.h"
#include "engine/storage/Preferences.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManagerBase.h"
#include "game/data/DataSyncUtils.h"

void DataUtils::SetInt(const std::string& key, int value) {
	Preferences::SetInt(key, value);
}

void DataUtils::SetString(const std::string& key, const std::string& value) {
	Preferences::SetString(key, value);
}

int DataUtils::GetInt(const std::string& key, int missing) {
	return Preferences::GetInt(key, missing);
}

std::string DataUtils::GetString(const std::string& key, const std::string& missing) {
	return Preferences::GetString(key, missing);
}

bool DataUtils::HasKey(const std::string& key) {
	return Preferences::HasKey(key);
}

void DataUtils::DeleteKey(const std::string& key) {
	Preferences::DeleteKey(key);
}

void DataUtils::SetIntSync(const DataManagerBase& store, const std::string& key, int value) {
	DataSyncUtils::AddChangedKey(store.GetIntStorageKey(), key, value);
}

void DataUtils::SetFloatSync(const DataManagerBase& store, const std::string& key, float value) {
	DataSyncUtils::AddChangedKey(store.GetFloatStorageKey(), key, value);
}

void DataUtils::SetStringSync(const DataManagerBase& store, const std::string& key, const std::string& value) {
	DataSyncUtils::AddChangedKey(store.GetStringStorageKey(), key, value);
}

void DataUtils::DeleteIntSync(const DataManagerBase& store, const std::string& key) {
	DataSyncUtils::AddDeletedKey(store.GetIntStorageKey(), key);
}

void DataUtils::DeleteFloatSync(const DataManagerBase& store, const std::string& key) {
	DataSyncUtils::AddDeletedKey(store.GetFloatStorageKey(), key);
}

void DataUtils::DeleteStringSync(const DataManagerBase& store, const std::string& key) {
	DataSyncUtils::AddDeletedKey(store.GetStringStorageKey(), key);
}

void DataUtils::LogException(const std::exception& error) {
	Log::Error(error.what());
}

// Each damaged text is kept once, under "cr_i_damaged1" and the next numbers. Where all are taken, the last one is replaced.
void DataUtils::SetAside(const std::string& key, const std::string& text) {
	constexpr int MOST_KEPT = 9;
	for (int number = 1; number <= MOST_KEPT; number++) {
		std::string aside = key + "_damaged" + std::to_string(number);
		if (!HasKey(aside) || number == MOST_KEPT) {
			SetString(aside, text);
		}
		if (GetString(aside) == text) {
			return;
		}
	}
}

bool DataUtils::FillDocument(const std::string& key, const ValueType& type, void* value) {
	std::string text = GetString(key);
	try {
		return FillFromText(type, value, text, key);
	} catch (const std::exception& error) {
		LogException(error);
		SetAside(key, text);
		// The progress here counts as begun anew, as on a new phone: the next login finds what the cloud save still has.
		DataLoginUtils::SetSyncGrown("{}"); // grown from nothing. An empty text would leave that to SyncLastTime
		return false;
	}
}

// --- nothing calls these yet ---

void DataUtils::SetFloat(const std::string& key, float value) {
	Preferences::SetFloat(key, value);
}

float DataUtils::GetFloat(const std::string& key, float missing) {
	return Preferences::GetFloat(key, missing);
}

void DataUtils::DeleteAll() {
	Preferences::DeleteAll();
}

void DataUtils::LogException(const std::string& dataType, const std::exception& error) {
	Log::Error(dataType + " : " + error.what());
}
