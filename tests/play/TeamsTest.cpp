#include "game/data/DataCurrency.h"
#include "game/social/SocialManager.h"
#include "tests/play/Calm.h"
#include "tests/play/ContestGame.h"
#include "tests/support/TestPhone.h"

namespace {
	// Somebody who has never been in a team, with 10 gems, 40 stars and a name.
	class Teams : public ContestGame {
	protected:
		static void SetUpTestSuite() {
			ContestGame::SetUpTestSuite();
			AddCalm();
			ScriptPlayer::AddCommand("purse GEMS", "", [](ScriptPlayer::Words words) -> Routine {
				DataManager::GetDataCurrency()->SetInt("pg", std::stoi(words[1]));
				DataManager::GetDataCurrency()->SetTotalStars(40);
				co_return;
			});
			ScriptPlayer::AddCommand("passed LEVELS", "", [](ScriptPlayer::Words words) -> Routine {
				DataManager::Instance()->GetDataRes(RESTAURANT)->SetLevels(std::stoi(words[1]));
				co_return;
			});
			ScriptPlayer::AddCommand("remember", "what the game knows at its end", [](ScriptPlayer::Words) -> Routine {
				gems = DataManager::GetDataCurrency()->GetGems();
				team = SocialManager::IsJoinTeam() ? SocialManager::m_teamData->name : "";
				co_return;
			});
		}
		void TearDown() override {
			SocialManager::SetTeamData(nullptr);
			SocialManager::fetchDataSucess = SocialManager::needShowNotify = false;
		}
		int CountTeams() {
			int count = 0;
			server.Do([&](Server::GameServer& game) { count = game.database.Row("SELECT COUNT(*) AS count FROM teams")["count"].Int(); });
			return count;
		}

		const std::string AT_MAP = "taught\nsleep 8\ncalm\n";
		const std::string AT_TEAMS = AT_MAP + "purse 10\ntap btnSocialController\nwait UISocial/btnFinish 5\ntap btnFinish\nsleep 1\n";
		const std::string NAMED = "wait inputNameEx 5\ntype inputNameEx \"Bruno\"\ntap btnContinue\nsleep 3\n"; // once, when the first team asks for it
		static inline int gems = 0;
		static inline std::string team;
	};
}

TEST_F(Teams, OpenWithTheTenthLevelOfTacoBeach) {
	Play(AT_MAP + "passed 8\ntap btnSocialController\nexpect txtMessage \"Teams open with level 10 of Taco Beach. Keep cooking!\" 5\nsleep 1\ntap btnYes\nsleep 1\n"
		"passed 9\ntap btnSocialController\nwait btnFinish 5\ntap btnFinish\nsleep 1\nexpect team_item/txtName \"Early Birds\"\nexpect team_item/txtMembers \"3/50\"\nexpect team_item/txtScores \"120\"\n");
}

TEST_F(Teams, AreFoundedForTenGems) {
	const std::string FORM = "tap btnCreateTeam\nwait btnFinish 5\ntap btnFinish\nsleep 1\n";
	Play(AT_TEAMS + FORM + "type inputName \"Ab\"\ntap btnCreate\nsleep 4\ntype inputName \"Abc\"\ntap btnCreate\n" + NAMED + "purse 9\ntap btnCreate\nsleep 4\nremember\n");
	EXPECT_EQ(CountTeams(), 3) << "those of the regulars";
	Play(AT_MAP + "purse 10\ntap btnSocialController\nsleep 3\ntap btnCreateTeam\nsleep 1\ntype inputName \"Abc\"\ntap btnCreate\nwait btnFinish 8\nremember\n");
	EXPECT_EQ(std::pair(team, gems), std::pair(std::string("Abc"), 0));
	EXPECT_EQ(CountTeams(), 4);
}

// The game hears of it while the player waits.
TEST_F(Teams, LetInWhomTheirLeaderAccepts) {
	TestPhone leader(server, "leader");
	leader.Login();
	leader.Ask("team_create", {{"team_name", "Closed"}, {"team_type", "1"}, {"team_description", ""}, {"team_avatar_id", "1"}, {"require_star", "0"}});
	ScriptPlayer::AddCommand("accept", "the only one who asks", [&](ScriptPlayer::Words) -> Routine {
		int asker = 0;
		server.Do([&](Server::GameServer& game) { asker = game.database.Row("SELECT player FROM entries WHERE kind = 5")["player"].Int(); });
		leader.Ask("team_request_accept", {{"user_id_request", std::to_string(asker)}, {"team_id", "4"}});
		co_return;
	});
	const std::string LOOK = "tap joinTeamCtrl/btnSearch\nsleep 1\ntype UITeamSearch/inputName \"Clo\\n\"\nwait team_item_search 5\ntap team_item_search/btnJoin\nwait UITeamDetail 5\nsleep 1\n";
	Play(AT_TEAMS + LOOK + "tap UITeamDetail/btnJoin\n" + NAMED + "tap UITeamDetail/btnJoin\nwait UITeamDetail/btnCancel 8\ntap UITeamDetail/btnCancel\nwait UITeamDetail/btnJoin 8\n"
		"tap UITeamDetail/btnJoin\nwait UITeamDetail/btnCancel 8\naccept\nwait UISocial/btnFinish 8\nremember\n");
	EXPECT_EQ(team, "Closed");
}

TEST_F(Teams, AreListedByTheirStars) {
	Play(AT_MAP + "open Prefabs/UI/Map/social/UISocialTopTeam\nexpect UISocialTopTeam/txtName \"Slurp Club\" 5\nexpect txtName[1] \"Little Harbour\"\n");
}
