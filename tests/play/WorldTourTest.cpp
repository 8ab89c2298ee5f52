#include "game/data/DataCurrency.h"
#include "game/tour/DataWorldTour.h"
#include "game/tour/DataWorldTourProgress.h"
#include "game/tour/WorldTourManager.h"
#include "tests/play/Calm.h"
#include "tests/play/ContestGame.h"
#include "tests/play/KilledGame.h"

namespace {
	// The whole game at the players' server, with its tour of June.
	class WorldTour : public ContestGame {
	protected:
		static void SetUpTestSuite() {
			ContestGame::SetUpTestSuite();
			AddCalm();
			ScriptPlayer::AddCommand("tour_won STARS", "", [](ScriptPlayer::Words words) -> Routine {
				DataManager::Get<DataWorldTour>()->SetLevelStage(1, 1, 1);
				DataManager::Get<DataWorldTourProgress>()->SetTotalStars(int(ScriptPlayer::Number(words, 1)));
				co_return;
			});
			ScriptPlayer::AddCommand("jot", "", [](ScriptPlayer::Words) -> Routine {
				auto* progress = DataManager::Get<DataWorldTourProgress>();
				stars = progress->GetTotalStars();
				doubleCoins = DataManager::GetDataCurrency()->GetBooster(BOOST_TYPE::MONEY_MAKER);
				co_return;
			});
		}
		void Play(const std::string& script) {
			WorldTourManager::worldTourData = nullptr; // as in a process of its own
			WorldTourManager::listWorldTourRewardData = nullptr;
			WorldTourManager::lastRestPlayed = -1;
			WorldTourManager::ResetVariables();
			WorldTourManager::playAnimCollectStar = false;
			ContestGame::Play(script);
		}

		static inline int stars = 0;
		static inline int doubleCoins = 0;
	};

	const std::string TO_THE_MAP = "taught\nsleep 8\ncalm\n";
	const std::string OPEN = TO_THE_MAP + "wait worldTourButton 20\ntap worldTourButton\n";
}

TEST_F(WorldTour, ZLook) {
	Play(TO_THE_MAP + "wait worldTourButton 20\nshot out/b/a0.png\ntap worldTourButton\nsleep 1\nshot out/b/a1.png\nsleep 3\nshot out/b/a2.png\nsleep 2\nshot out/b/a3.png\nsleep 4\nshot out/b/a4.png\nwait helpEventInfor/btnClose 5\nsleep 2\ntap helpEventInfor/btnClose\nsleep 2\nshot out/b/a5.png\n");
	Play(OPEN + "sleep 3\nshot out/b/b1.png\ntap btnPlay\nsleep 1\nshot out/b/b2.png\n");
	Play(OPEN + "tour_won 2\nsleep 1\ntap btnClose\nsleep 1\ntap worldTourButton\nsleep 1\nshot out/b/c1.png\nsleep 1\nshot out/b/c2.png\nsleep 3\nshot out/b/c3.png\n");
}
