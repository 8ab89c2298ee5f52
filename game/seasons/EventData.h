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
		int event_id = 0;           // each event has a new one. Its last two digits name the texts
		LevelConfigure unlockLevel; // the event can be played once the player has come to this level
		LevelConfigure unlockBtn;   // the button stands on the map from this level on
		std::string key_download; // the event's file, without which it isn't shown
		int enable_download = 0;  // 1: the game fetches that file by modelDownload
		std::string time_from;
		std::string time_to;
		int rest_id = 0;
		int num_level = 10; // levels, and cards
		FileConfigure modelDownload;
		std::vector<RewardState> reward_state; // by rising levels; the last one belongs to the last level
		OrderedMap<std::string, int> require_bundles_ver; // other files that must be here, and in which version
		RECORD(event_id, unlockLevel, unlockBtn, key_download, enable_download, time_from, time_to, rest_id, num_level, modelDownload, reward_state,
			require_bundles_ver)

		// The level's gift; null when it has none.
		const RewardState* FindReward(int level) const;

		// --- nothing calls these yet ---
		bool HasRequireBundle() const { return !require_bundles_ver.empty(); }
	};
}
