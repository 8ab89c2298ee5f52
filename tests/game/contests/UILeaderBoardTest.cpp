#include "engine/play/ErrorWatch.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Text.h"
#include "game/contests/screens/ScrollLeader.h"
#include "game/contests/screens/UILeaderBoard.h"
#include "game/ui/popups/UIConstants.h"
#include "tests/game/contests/ContestPlayer.h"
#include "tests/support/TestPopups.h"

using EventQM::APIManager;

class UILeaderBoardTest : public ContestPlayer {
protected:
	TestPopups popups;
};

TEST_F(UILeaderBoardTest, NamesTheRestaurantAsSoonAsItIsKnown) {
	popups.Use(UIConstants::UILeaderEventQM);
	Enter(6, 16);
	APIManager::GetCurrentEvent();
	Wait(2);
	APIManager::dicUserInfor.clear();
	EventQM::UILeaderBoard::Open(2026061, {});
	Wait(2);
	EXPECT_EQ(popups.Find("txtGoal")->Get<Text>()->GetText(), "Serve guests at Taco Beach");
}

// A finger is quicker than the server, or just as quick.
TEST_F(UILeaderBoardTest, MayBeClosedInTheFrameInWhichItsListArrives) {
	popups.Use(UIConstants::UILeaderEventQM);
	Enter(6, 16);
	EventQM::UILeaderBoard::Open(2026061, {});
	auto* list = popups.Find("UILeaderEventQM")->GetBelow<EventQM::ScrollLeader>();
	PopupManager::ClearAllPopWindows();
	ErrorWatch errors;
	list->CreatListViewNormal({{.rank_from = 1, .rank_to = 3, .group_rank = 1}}, {{.user_id = 1, .score = 5, .rank = 1}}, 2026061, {});
	EXPECT_GT(list->node->GetBelow<ListView>()->GetCount(), 0);
	EXPECT_EQ(errors.Get(), "");
}

// Also at the top of a group, whose title stands above it.
TEST_F(UILeaderBoardTest, BeginsItsListWithThePlayer) {
	popups.Use(UIConstants::UILeaderEventQM);
	Enter(6, 16);
	EventQM::UILeaderBoard::Open(2026061, {});
	auto* list = popups.Find("UILeaderEventQM")->GetBelow<EventQM::ScrollLeader>();
	const int player = DataLoginUtils::GetSyncUserId();
	std::vector<EventQM::ModelRanking> rankings;
	for (int rank = 1; rank <= 20; rank++) {
		rankings.push_back({.user_id = rank == 2 ? player : player + rank, .score = 100 - rank, .rank = rank});
	}
	list->CreatListViewNormal({{.rank_from = 1, .rank_to = 1, .group_rank = 1, .group_is_first = 1}, {.rank_from = 2, .rank_to = 2, .group_rank = 2, .group_is_first = 1},
		{.rank_from = 3, .rank_to = 20, .group_rank = 2}}, rankings, -1, {});
	popups.Step();
	auto* rows = list->node->GetBelow<ListView>();
	EXPECT_NEAR(rows->GetCorner(rows->GetShownRow(3), {0, 1}).y, 0, 1);
}
