#pragma once

#include "game/data/GameRewardItem.h"
#include "game/level/data/GameplayDataRow.h"

#include <optional>
#include <vector>

// What the server says of the world tour that runs now.
struct WorldTourEventData {
	int id = 0;
	int status = 0;
	std::string time_to; // its end by the server's clock: "2026/12/31 23:59:59"
	int file_version = 0;
	std::string file_url; // where a WorldTourFileData lies
	RECORD(id, status, time_to, file_version, file_url)
};

// A restaurant of the world tour.
struct WorldTourResData {
	int rest_id = 0;
	int unlock_index = 0;    // its place on the tour
	std::vector<int> levels; // the restaurant's levels that are played as the tour's levels 1, 2 and 3
	int require_star = 0;    // stars of the tour that open the restaurant there
	RECORD(rest_id, unlock_index, levels, require_star)

	// The player can play it on the tour: it is open on the map, with all keys that open the next one, and its stars are won. The first
	// restaurant always is.
	bool IsOpen() const;
	bool HasAllKeys() const; // and is open on the map
};

struct WorldTourData {
	std::optional<WorldTourEventData> event_data;
	std::vector<WorldTourResData> rest_data; // in the order of the tour
	std::vector<int> require_stars;
	RECORD(event_data, rest_data, require_stars)
};

// What the player gets for a number of stars won on the tour.
struct WorldTourRewardData {
	int star = 0; // 0: where the tour begins, without a reward
	std::vector<GameRewardItem> reward;
	int gift_type = 0;      // the picture of its box
	int is_reward_rest = 0; // 1: it opens the next restaurant of the tour
	int reward_rest_id = 0; // the restaurant that it opens; filled in once the tour's restaurants are known
	RECORD(star, reward, gift_type, is_reward_rest, reward_rest_id)
};

// The file that gives levels other goals on the tour. A value of -1 leaves the restaurant's own.
struct WorldTourFileData {
	int file_version = 0;
	std::vector<Gameplay::GameplayDataRow> data;
	RECORD(file_version, data)
};
