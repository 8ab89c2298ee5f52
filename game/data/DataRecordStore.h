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
			JournalChange(Types::KeyText(id), ToCloudForm(record));
		}
	}

	void DeleteRecord(const Id& id) {
		if (GetRecords().erase(id) > 0 && !isOnlyInMemory) {
			WriteRecords();
			JournalDeletion(Types::KeyText(id));
		}
	}

	using Records = std::map<Id, Record>;
	Records& GetRecords() {
		if (!records) {
			records = isOnlyInMemory ? Records() : DataUtils::ReadDocument<Records>(GetRecordKey());
		}
		return *records;
	}

	std::string GetRecordKey() const override { return GetStorageKeyPrefix(); }
	std::string RecordsToJson() override {
		Json documents = Json::Object();
		for (const auto& [id, record] : GetRecords()) {
			documents.Set(Types::KeyText(id), ToCloudForm(record));
		}
		return documents.ToText();
	}

	void DeleteAll() override {
		DataManagerBase::DeleteAll();
		records.emplace();
		if (!isOnlyInMemory) {
			DataUtils::SetString(GetRecordKey(), "");
		}
	}

	void LoadAllDatas(const std::string& intText = {}, const std::string& floatText = {}, const std::string& stringText = {}) override {
		DataManagerBase::LoadAllDatas(intText, floatText, stringText);
		records.reset();
	}

protected:
	// How the cloud save carries a record: as it is stored, unless the server knows another form.
	virtual Json ToCloudForm(const Record& record) const { return Json::Parse(ToJson(record)); }
	// Note a change for the cloud save. A store that has a journal of its own overrides them.
	virtual void JournalChange(const std::string& id, const Json& record) { DataSyncUtils::AddChangedKey(GetRecordKey(), id, record); }
	virtual void JournalDeletion(const std::string& id) { DataSyncUtils::AddDeletedKey(GetRecordKey(), id); }

	std::optional<Records> records; // absent until first use

private:
	void WriteRecords() { DataUtils::SetString(GetRecordKey(), ToJson(*records)); }
};
