#include "game/contests/screens/UIEventLeaderBoard.h"

#include "engine/values/Format.h"

#include <gtest/gtest.h>

// "(" and ")" are the first and the last row of a group, "|" is its end.
TEST(UIEventLeaderBoardTest, CutsAPageIntoGroups) {
	const std::vector<ModelRewardEvent> rewards = {{.rank_from = 1, .rank_to = 3, .reward_gift = "gift"}, {.rank_from = 4, .rank_to = 4}, {.rank_from = 6, .rank_to = 99999}};
	std::vector<DataItemEvent> places;
	for (int rank = 1; rank <= 8; rank++) {
		places.push_back({.rank = rank, .score = 8 - rank});
	}
	std::string text;
	for (const EventQM::ItemRanking& row : UIEventLeaderBoard::MakeRows(places, rewards)) {
		text += row.is_padding_item == 1 ? "| " : Format("{0}{1}:{2}{3} ", row.isFirst == 1 ? "(" : "", row.rank, row.groupId, row.isLast == 1 ? ")" : "");
	}
	EXPECT_EQ(text, "(1:1 2:1 3:1) | (4:2) | (6:3 7:3 8:3) | ") << "places without a gift aren't shown";
	EXPECT_TRUE(UIEventLeaderBoard::MakeRows(places, {}).empty());
}
