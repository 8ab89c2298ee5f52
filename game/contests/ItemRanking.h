#pragma once

#include <string>

namespace EventQM {
	// What a row of a ranked list shows: a player, a team, or the title or end of a group of ranks. The competitions' lists and
	// the weekly event's make them from what the server tells.
	struct ItemRanking {
		int rank = 0; // -1 for a title or an end
		int score = 0;
		int userId = 0;
		int team_id = 0;
		int groupId = 0; // from 1
		int isFirst = 0; // 1: of its group. In a competition: the group's title
		int isLast = 0;
		int has_all_boost = 0; // the group's gift has every booster
		std::string reward;    // a competition's gift for the group: see ParseListReward

		// Only in the weekly event.
		std::string reward_gift;
		std::string group_name;
		int rank_from = 0;
		int rank_to = 0;
		int is_padding_item = 0; // 1: the group's end
	};
}
