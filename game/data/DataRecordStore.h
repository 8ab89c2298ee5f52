#pragma once

#include "engine/storage/Json.h"
#include "game/data/DataManagerBase.h"
#include "game/data/DataSyncUtils.h"
#include "game/data/DataUtils.h"

#include <map>

// A store that keeps records by their ids beside its three documents: achievements, daily quests, event progress. They
// are one JSON object in the preferences under the store's record key, read on first use.
template <class Id, class Record>
class DataRecordStore : public DataManagerBase {
public:
	// The stored record, to read and to change; null when there is none. A change lasts once SaveRecord was called.
	Record* FindRecord(const Id& id) {
		auto found = GetRecords().find(id);
		return found == records->end() ? nullptr : &found->second;
	}

	// Adds or replaces a record, and tells the cloud save.
	void SaveRecord(const Id& id, const Record& record) {
		GetRecords()[id] = record;
		if (!isOnlyInMemory) {
			WriteRecords();
			DataSyncUtils::AddChangedKey(GetRecordKey(), Types::KeyText(id), Json::Parse(ToJson(record)));
		}
	}

	void DeleteRecord(const Id& id) {
		if (GetRecords().erase(id) > 0 && !isOnlyInMemory) {
			WriteRecords();
			DataSyncUtils::AddDeletedKey(GetRecordKey(), Types::KeyText(id));
		}
	}

	std::map<Id, Record>& GetRecords() {
		if (!records) {
			records = DataUtils::ReadDocument<std::map<Id, Record>>(GetRecordKey());
		}
		return *records;
	}

	std::string GetRecordKey() const override { return GetStorageKeyPrefix(); }
	std::string RecordsToJson() override { return ToJson(GetRecords()); }

	void LoadAllDatas(const std::string& intText = {}, const std::string& floatText = {}, const std::string& stringText = {}) override {
		DataManagerBase::LoadAllDatas(intText, floatText, stringText);
		records.reset();
	}

private:
	void WriteRecords() { DataUtils::SetString(GetRecordKey(), ToJson(*records)); }

	std::optional<std::map<Id, Record>> records;
};
