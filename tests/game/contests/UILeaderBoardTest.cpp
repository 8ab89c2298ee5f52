#include "engine/ui/Text.h"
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
	EventQM::UILeaderBoard::Open(2026061, false, {});
	Wait(2);
	EXPECT_EQ(popups.Find("txtGoal")->Get<Text>()->GetText(), "Serve guests at Taco Beach");
}
