#pragma once

#include "engine/values/OrderedMap.h"
#include "game/data/FileConfigure.h"
#include "game/data/GameRewards.h"
#include "game/data/LevelConfigure.h"

#include <string>
#include <vector>

namespace EventSP {
	// The gift that comes with a level's card.
	struct RewardState {
		int num_level = 0;
		GameRewards reward;
		RECORD(num_level, reward)
	};

	// A card event: a restaurant of its own, with a card for each level that is won there. Times are the server's.
	struct EventData {
		int event_id = 0;           // another one each time. It ends with two digits that name its texts
		LevelConfigure unlockLevel; // from there on it can be played
		LevelConfigure unlockBtn;   // and its button stands on the map
		std::string key_download; // its file, without which it doesn't show
		int enable_download = 0;  // 1: it fetches that itself
		std::string time_from;
		std::string time_to;
		int rest_id = 0;
		int num_level = 10; // levels, and cards
		FileConfigure modelDownload;
		std::vector<RewardState> reward_state; // rising; the last one is the last level's
		OrderedMap<std::string, int> require_bundles_ver; // other files that must be here, and in which version
		RECORD(event_id, unlockLevel, unlockBtn, key_download, enable_download, time_from, time_to, rest_id, num_level, modelDownload, reward_state,
			require_bundles_ver)

		bool HasRequireBundle() const { return !require_bundles_ver.empty(); }
		// Null when that level brings none.
		const RewardState* FindReward(int level) const;
	};
}
