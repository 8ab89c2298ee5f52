#pragma once

#include "engine/storage/Json.h"

#include <string>
#include <vector>

// The journal of the player's world tour, and what the server gets of it. Whatever is journalled sets a mark that outlives the
// game, and falls only once a push has carried everything. With it stands to which tour the progress belongs: that of the last
// month is never given to the next.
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
	bool NeedPushData();
	void ClearDictDataChanged();
	// Raised with each change: whoever asks the server something sees by it whether the answer is still true.
	int GetChangeCount();

	// The next push carries everything.
	bool NeedPushAllData();
	void SetNeedRetryPush();
	void ResetNeedRetryPush();
	// The server has everything, or other progress has come: forgets the journal and the mark.
	void Clear();

	// Texts for a push: the whole progress, and what has changed. "{}" for nothing.
	std::string GetAllData(const std::string& category);
	std::string GetDataByCateDictChanged(const std::string& category);

	// The tour whose progress this device has from the server, or has begun; 0 for none.
	int GetEventId();
	void SetEventId(int event_id);
}
