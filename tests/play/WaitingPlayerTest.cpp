#include "tests/play/ContestGame.h"

namespace {
	// What the player looks at while the server takes 8 seconds for each answer.
	class WaitingPlayer : public ContestGame {
	protected:
		struct List {
			const char* way; // to it, from the one before
			const char* place;
			const char* row;
			const char* nothing; // what it says when there is none
			bool hasHint = false; // which comes with the rows
		};

		// Some lists take up to three answers.
		void Look(const std::vector<List>& lists) {
			std::string script = AT_MAP + "slow_line 8\n";
			for (const List& list : lists) {
				script += Format("{0}sleep 6\nring {1} yes\ngone {2} 0.1\nwait btnClose 0.1\n{4}wait {3} 20\nsleep 0.1\nring {1} no\n", list.way, list.place, list.nothing, list.row,
					list.hasHint ? "wait btnFinish 20\ntap btnFinish\n" : "");
			}
			Play(script);
		}

		const std::string AT_MAP = "taught\nsleep 8\ncalm\n";
		const std::string AT_TEAMS = AT_MAP + "tap btnSocialController\nwait UISocial/btnFinish 5\ntap btnFinish\nsleep 1\n";
	};
}

TEST_F(WaitingPlayer, SeesThatListsAreUnderWay) {
	Look({
		{"tap btnMenu\nsleep 1\ntap btnEmail\n", "UIEmailBox/root", "emailItem", "txtNoMsg"},
		{"tap UIEmailBox/btnClose\nsleep 1\ntap btnSocialController\n", "joinTeamCtrl/scrollRect", "joinTeamCtrl/team_item", "noTeams", true},
		{"tap tabs/btnTopTeam\n", "topGlobalCtrl/scrollRect", "topGlobalCtrl/team_item", "UITips", true},
		{"tap topTeamCtrl/btnCountry\n", "topCountryCtrl/scrollRect", "topCountryCtrl/team_item", "UITips"},
		{"tap UISocial/btnClose\nsleep 1\nopen Prefabs/UI/Map/social/UISocialTopTeam\n", "UISocialTopTeam/scrollView", "UISocialTopTeam/team_item", "UITips"},
	});
}

TEST_F(WaitingPlayer, SeesThatTheTeamIsUnderWay) {
	Play(AT_TEAMS);
	server.Advance(DAY); // the team's quest begins
	server.Do([](Server::GameServer& game) { game.database.Run("INSERT INTO members (player, team, joined) SELECT max(player), 1, '' FROM letters"); });
	Look({
		{"tap btnSocialController\n", "guildQuestCtrl/scrollCurrent", "leader_item", "noQuestAvailable2"},
		{"tap tabs/btnMyTeam\n", "scrollMember", "member_item", "UITips", true},
	});
}

// By then the answer is there, or the game asks again.
TEST_F(WaitingPlayer, CanCloseTheWindowAndComeBack) {
	Play(AT_MAP + "slow_line 8\ntap btnSocialController\nsleep 2\ntap UISocial/btnClose\nsleep 2\ntap btnSocialController\nsleep 1\n"
		"ring joinTeamCtrl/scrollRect yes\nwait btnFinish 12\ntap btnFinish\nwait joinTeamCtrl/team_item 1\nsleep 10\nring joinTeamCtrl/scrollRect no\n");
}

TEST_F(WaitingPlayer, IsToldWhenTheServerFailsAndCanTryAgain) {
	Play(AT_TEAMS);
	for (const auto& [order, times] : {std::pair(TestOrder::Refuse(), 1), std::pair(TestOrder::Status(503), 3)}) {
		server.Order("team_offer_join", order, times);
		Play(AT_MAP + "tap btnSocialController\nexpect UITips/txtMsg \"That didn't work. Try again later!\" 3\ngone noTeams 0.1\nring joinTeamCtrl/scrollRect no\n"
			"tap UISocial/btnClose\nsleep 1\ntap btnSocialController\nwait joinTeamCtrl/team_item 3\n");
	}
}

// Joining a team takes two answers.
TEST_F(WaitingPlayer, SeesWhichButtonHasAsked) {
	Play(AT_TEAMS + "slow_line 8\ntap team_item/btnJoin\nsleep 6\nring team_item/btnJoin yes\nwait UITeamDetail/btnJoin 4\nsleep 1\nslow_line 0\ntap UITeamDetail/btnJoin\n"
		"wait inputNameEx 5\ntype inputNameEx \"Bruno\"\ntap btnContinue\nsleep 3\nslow_line 8\ntap UITeamDetail/btnJoin\nsleep 14\nring UITeamDetail/btnJoin yes\n"
		"wait UISocial/btnFinish 30\n");
}
