#include "game/data/DataCurrency.h"
#include "tests/play/Calm.h"
#include "tests/play/ContestGame.h"
#include "tests/play/KilledGame.h"

namespace {
	// Tilly's first letter, which brings 100 coins and 2 gems.
	class Letter : public ContestGame {
	protected:
		static void SetUpTestSuite() {
			ContestGame::SetUpTestSuite();
			AddCalm();
			ScriptPlayer::AddCommand("purse", "", [](ScriptPlayer::Words) -> Routine {
				purse = {DataManager::Instance()->GetDataRes(RESTAURANT)->GetCoins(), DataManager::GetDataCurrency()->GetGems()};
				co_return;
			});
		}
		static inline std::pair<int, int> purse;
	};

	const std::string AT_INBOX = "taught\nsleep 8\ncalm\ntap btnMenu\nsleep 1\ntap btnEmail\nsleep 2\n";
}

TEST_F(Letter, BringsItsGiftOnceAlsoToTheKilled) {
	Play("taught\nsleep 4\n");
	server.Order("email_user_claim_gift_new", {[data = std::string(folder)](Server::WebAnswer&) { KilledGame::Kill(data); }, true}, 1);
	KilledGame::Play(folder, AT_INBOX + "wait UIEmailBox/btnClaim 5\ntap UIEmailBox/btnClaim\nsleep 60\nquit\n", server.Url());
	for (int look = 0; look < 2; look++) {
		Play("taught\nsleep 6\npurse\n");
		EXPECT_EQ(purse, std::pair(100, 2));
	}
}

TEST_F(Letter, IsTriedAgainWhenItsAnswerIsLost) {
	Play("taught\nsleep 4\n");
	server.Order("email_user_claim_gift_new", TestOrder::Lose(), 1);
	Play(AT_INBOX + "wait UIEmailBox/btnClaim 5\ntap UIEmailBox/btnClaim\nsleep 30\npurse\n");
	EXPECT_EQ(purse, std::pair(100, 2));
}
