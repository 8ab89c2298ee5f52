#include "game/tour/WorldTourUserDataUtils.h"

#include "engine/core/OfRun.h"
#include "game/data/DataManager.h"
#include "game/data/DataUtils.h"
#include "game/tour/DataWorldTour.h"
#include "game/tour/DataWorldTourProgress.h"
#include "game/tour/WorldTourUserDataManager.h"

static constexpr const char* KEY_UNSENT = "need_force_push_world_tour"; // 1: set
static constexpr const char* KEY_EVENT = "world_tour_event";

static OfRun<Json> dictDataSync{Json::Object()};
static OfRun<int> changeCount;

const std::vector<std::string>& WorldTourUserDataUtils::GetListDataCategory() {
	static const std::vector<std::string> categories = {"world_tour", "world_tour_data_i", "world_tour_data_f", "world_tour_data_s"};
	return categories;
}

// --- the journal ---

static void NoteChange() {
	changeCount++;
	WorldTourUserDataUtils::SetNeedRetryPush();
	if (WorldTourUserDataManager::IsInstanced()) {
		WorldTourUserDataManager::Instance()->DoSyncAfterSeconds();
	}
}

static Json WithoutItem(const Json& list, const std::string& item) {
	Json rest = Json::List();
	for (const Json& other : list.Items()) {
		if (other.Text() != item) {
			rest.Add(other);
		}
	}
	return rest;
}

void WorldTourUserDataUtils::AddChangedKey(const std::string& category, const std::string& key, const Json& value) {
	Json& changes = dictDataSync.Edit(category);
	changes.Edit(DEFAULT_CHANGED_KEY).Set(key, value);
	if (changes.Has(DEFAULT_DELETE_KEY)) {
		changes.Set(DEFAULT_DELETE_KEY, WithoutItem(changes[DEFAULT_DELETE_KEY], key));
	}
	NoteChange();
}

void WorldTourUserDataUtils::AddDeletedKey(const std::string& category, const std::string& key) {
	Json& changes = dictDataSync.Edit(category);
	changes.Edit(DEFAULT_CHANGED_KEY).Remove(key);
	changes.Edit(DEFAULT_DELETE_KEY).Add(key);
	NoteChange();
}

void WorldTourUserDataUtils::ClearDictDataChanged() {
	dictDataSync = Json::Object();
}

int WorldTourUserDataUtils::GetChangeCount() {
	return changeCount;
}

// --- the mark ---

bool WorldTourUserDataUtils::NeedPushAllData() {
	return DataUtils::GetInt(KEY_UNSENT) == 1;
}

void WorldTourUserDataUtils::SetNeedRetryPush() {
	DataUtils::SetInt(KEY_UNSENT, 1);
}

void WorldTourUserDataUtils::ResetNeedRetryPush() {
	DataUtils::SetInt(KEY_UNSENT, 0);
}

void WorldTourUserDataUtils::Clear() {
	ClearDictDataChanged();
	ResetNeedRetryPush();
}

int WorldTourUserDataUtils::GetEventId() {
	return DataUtils::GetInt(KEY_EVENT);
}

void WorldTourUserDataUtils::SetEventId(int event_id) {
	DataUtils::SetInt(KEY_EVENT, event_id);
}

// --- texts ---

std::string WorldTourUserDataUtils::GetDocument(const std::string& category) {
	auto* progress = DataManager::Get<DataWorldTourProgress>();
	if (category == progress->GetIntStorageKey()) {
		return progress->IntValuesToJson();
	}
	if (category == progress->GetFloatStorageKey()) {
		return progress->FloatValuesToJson();
	}
	if (category == progress->GetStringStorageKey()) {
		return progress->StringValuesToJson();
	}
	return DataManager::Get<DataWorldTour>()->RecordsToJson();
}

std::string WorldTourUserDataUtils::GetAllData(const std::string& category) {
	return Json::Object({{DEFAULT_CHANGED_KEY, GetDocument(category)}}).ToText();
}

std::string WorldTourUserDataUtils::GetDataByCateDictChanged(const std::string& category) {
	return dictDataSync.Has(category) ? dictDataSync[category].ToText() : "{}";
}

// --- nothing calls these yet ---

bool WorldTourUserDataUtils::NeedPushData() {
	return dictDataSync.Size() > 0;
}
