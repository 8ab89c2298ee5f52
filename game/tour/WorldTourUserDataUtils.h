#pragma once

#include "engine/storage/Json.h"

#include <string>
#include <vector>

// What the server still has to get of the player's world tour. The journal notes each change and lasts as long as the game runs. A
// change also sets a mark, which is stored, and stays until a push has carried everything. Beside the mark stands the id of the tour,
// so that last month's progress never counts for the next one.
//
//	the journal     {"world_tour_data_i": {"ch": {"hearts": 4}}}
//	a full push     {"ch": "{\"hearts\":4,\"total_stars\":7}"}      for each of the categories
namespace WorldTourUserDataUtils {
	constexpr const char* DEFAULT_CHANGED_KEY = "ch";
	constexpr const char* DEFAULT_DELETE_KEY = "del";

	// "world_tour", and the three documents of the progress.
	const std::vector<std::string>& GetListDataCategory();

	void AddChangedKey(const std::string& category, const std::string& key, const Json& value);
	void AddDeletedKey(const std::string& category, const std::string& key);
	void ClearDictDataChanged();
	// Counts the changes since the start. When it has grown since a question to the server, the answer is out of date.
	int GetChangeCount();

	// The mark: something may be missing at the server.
	bool NeedPushAllData();
	void SetNeedRetryPush();
	void ResetNeedRetryPush();
	// Forgets the journal and the mark: the server has everything, or its progress has replaced this one.
	void Clear();

	// What the player has in a category, as JSON.
	std::string GetDocument(const std::string& category);
	// A category's text for a full push, and for one of the journal. "{}" for nothing.
	std::string GetAllData(const std::string& category);
	std::string GetDataByCateDictChanged(const std::string& category);

	// The tour to which the progress on this device belongs; 0 for none.
	int GetEventId();
	void SetEventId(int event_id);

	// --- nothing calls these yet ---
	// The journal has noted something.
	bool NeedPushData();
}
