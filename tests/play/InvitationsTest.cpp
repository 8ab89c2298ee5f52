#include "game/data/BOOST_TYPE.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataLoginUtils.h"
#include "game/services/InviteManager.h"
#include "tests/play/ContestGame.h"
#include "tests/support/TestPhone.h"

namespace {
	class Invitations : public ContestGame {
	protected:
		static void SetUpTestSuite() {
			ContestGame::SetUpTestSuite();
			ScriptPlayer::AddCommand("thanks", "", [](ScriptPlayer::Words) -> Routine {
				thanks = {DataManager::GetDataCurrency()->GetGems(), DataManager::GetDataCurrency()->GetBooster(BOOST_TYPE::MONEY_MAKER)};
				co_return;
			});
		}
		static inline std::pair<int, int> thanks; // gems and double coins
	};
}

TEST_F(Invitations, BringThanksForTenFriends) {
	Play("taught\nsleep 4\nthanks\n");
	const auto before = thanks;
	std::string code;
	server.Do([&code](Server::GameServer& game) {
		code = game.database.Row("SELECT ref_code FROM players WHERE regular = 0")["ref_code"].Text();
	});
	for (int i = 0; i < 11; i++) {
		TestPhone friendly(server, "friend" + std::to_string(i));
		friendly.Login();
		friendly.Connect(friendly.name, "proof");
		friendly.Ask("invite_set_invite_me", {{"ref_code", code}});
	}
	Play("taught\nclose_until UIInviteClaim\nsleep 1\nexpect UIInviteClaim/txtMsg \"Your friends are here, thanks to you!\" 1\n"
		"tap UIInviteClaim/btnCollect\nsleep 5\nthanks\n");
	EXPECT_EQ(thanks.first - before.first, 50);
	EXPECT_EQ(thanks.second - before.second, 10);
	server.Commands();
	Play("taught\nsleep 12\nthanks\n");
	EXPECT_EQ(thanks.first - before.first, 50);
	EXPECT_EQ(server.Commands().find("invite_claim_reward"), std::string::npos);
}

// A guest who has come further than the account can keep that progress, but not the guest's link: nobody would thank for those friends.
TEST_F(Invitations, LeadToTheAccountThatIsConnected) {
	bool isOwn = false;
	ScriptPlayer::AddCommand("look_at_link", "", [&isOwn](ScriptPlayer::Words) -> Routine {
		EXPECT_EQ(DataManager::Instance()->GetDataRes(RESTAURANT)->GetLevels(), 25);
		isOwn = InviteManager::GetMyShortLink().find(DataLoginUtils::GetReferralCode()) != std::string::npos;
		co_return;
	});
	const std::string CONNECT = "open Prefabs/UI/Map/UIRecomentLogin\nwait btnFacebook 5\ntap btnFacebook\nsleep 8\n";
	EXPECT_EQ(PlayGame("taught\nwait MeatTray 10\nend won 110 20 0 5\nwait btnGreat 10\ntap btnGreat\nsleep 4\n" + CONNECT,
		{.data = folder / "tablet", .server = server.Url(), .account = "anna", .seed = 2}), 0);
	const std::string KEEP = "wait UIMsgBox/btnYes 3\ntap UIMsgBox/btnYes\nwait UIChooseData/here/btnChoose 3\nsleep 1\ntap UIChooseData/here/btnChoose\nsleep 3\n";
	EXPECT_EQ(PlayGame("taught\nsleep 8\ncalm\n" + CONNECT + KEEP + "look_at_link\n", {.data = folder, .server = server.Url(), .account = "anna"}), 0);
	EXPECT_TRUE(isOwn);
}

// Else it would go on offering to connect the account that has just been connected.
TEST_F(Invitations, CloseWithTheGiftForConnecting) {
	std::string code;
	server.Do([&code](Server::GameServer& game) { code = game.database.Row("SELECT ref_code FROM players WHERE regular = 0")["ref_code"].Text(); });
	EXPECT_EQ(PlayGame("taught\nwait MeatTray 10\nend won 110 20 0 5\nwait btnGreat 10\ntap btnGreat\nclose_until UIInviteNotice\ntap UIInviteNotice/btnConnect\n"
		"wait btnFacebook 5\ntap btnFacebook\nwait UIGameReward/btnClaim 9\ntap UIGameReward/btnClaim\ngone UIInviteNotice 9\n",
		{.data = folder / "friend", .link = "brindle://invite?ref_code=" + code, .server = server.Url(), .account = "ben", .seed = 2}), 0);
}
