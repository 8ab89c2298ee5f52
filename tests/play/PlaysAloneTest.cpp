#include "engine/core/Time.h"
#include "engine/device/Device.h"
#include "engine/play/ScriptPlayer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/values/Format.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/APILevelSupport.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"
#include "game/data/DataRestaurant.h"
#include "game/level/APIManager.h"
#include "game/map/screens/RestaurantDownload.h"
#include "game/quests/DailyBonusManager.h"
#include "game/ui/popups/PopupManager.h"
#include "tests/support/PlayGame.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>
#include <thread>

namespace {
	using Words = ScriptPlayer::Words;

	// The whole game for somebody who has neither a server nor a network.
	class PlaysAloneTest : public testing::Test {
	protected:
		static void SetUpTestSuite() {
			ScriptPlayer::AddCommand("won RESTAURANT LEVELS", "with all their keys and gifts", [](Words words) -> Routine {
				WinLevels(int(ScriptPlayer::Number(words, 1)), int(ScriptPlayer::Number(words, 2)));
				co_return;
			});
			ScriptPlayer::AddCommand("arrive RESTAURANT", "", [](Words words) { return WaitFor(int(ScriptPlayer::Number(words, 1))); });
			ScriptPlayer::AddCommand("follow POPUP", "closes all others on the map until it comes", [](Words words) { return Follow(words[1]); });
			ScriptPlayer::AddCommand("forget LESSON", "so that it comes once more", [](Words words) -> Routine {
				DataManager::GetDataModel()->tutorial->SetInt(words[1], 0);
				co_return;
			});
			ScriptPlayer::AddCommand("had_server", "once, and an account there", [](Words) -> Routine {
				DataLoginUtils::SetSyncUserId(12);
				DataLoginUtils::SetSyncLoginType(LOGIN_TYPE::FACEBOOK);
				co_return;
			});
		}
		void SetUp() override { Device::SetAnswer("HasNetwork", false); }

		static void WinLevels(int restaurant, int levels) {
			DataManager* data = DataManager::Instance();
			APIItemMapSupport::UpdateKeyUnlockForRest(restaurant);
			for (int level = 1; level <= levels; level++) {
				data->SetLevelStage(restaurant, level, APIItemMapSupport::CheckLevelHasKey(restaurant, level, 1) ? 1 : 2);
				APILevelSupport::SetKeyClaimGiftState(restaurant, level);
			}
			data->SetRestaurantLevels(restaurant, levels);
			data->SetRestaurantKeys(restaurant, levels);
			data->GetDataRes(restaurant)->SetClaimRewardOpen(1);
			if (restaurant == 1) {
				APIItemMapSupport::SetKeyClaimGiftUnlockRest(restaurant);
				Gameplay::APIManager::SetFinishedTutorial(TutorialEvent::None, 1, 1, 1, false);
				DailyBonusManager::SaveDailyBonusState();
			}
		}
		// The game's own clocks run ahead of whoever unpacks something.
		static Routine WaitFor(int restaurant) {
			for (auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1); !RestaurantDownload::IsHere(restaurant) && std::chrono::steady_clock::now() < end;) {
				std::this_thread::sleep_for(std::chrono::milliseconds(15));
				co_await NextFrame();
			}
		}
		static Routine Follow(std::string name) {
			for (double end = Time::real + 90; !ScriptPlayer::Find(name); co_await RealSeconds(1)) {
				if (Time::real > end) {
					throw Error(name + " doesn't come");
				}
				for (Node* popup : PopupManager::GetUICanvas()->node->GetChildren()) {
					EXPECT_NE(popup->name, "UIRecomentLogin") << "nobody could connect an account";
					for (const char* way : {"btnClaim", "btnYes", "btnOk", "btnClose"}) {
						Node* button = ScriptPlayer::Find(popup->name + "/" + way);
						if (button && button->Get<Button>()->CanInteract()) {
							button->Get<Button>()->Click();
							break;
						}
					}
				}
			}
		}
	};
}

TEST_F(PlaysAloneTest, OpensOneRestaurantAfterTheOtherUntilAllIsWon) {
	std::string script = "taught\nsleep 6\nwon 1 20\n";
	for (const auto& [restaurant, levels, next] : {std::tuple(4, 30, 5), {5, 24, 6}, {6, 24, 0}}) {
		// Its last two levels: the map unpacks the next one before it is needed.
		for (int level : {levels - 1, levels}) {
			script += Format("won {0} {1}\nlevel {2} 1 {0}\nend won 900 20 10 30\nwait btnGreat 10\ntap btnGreat\n", restaurant, level - 1, level);
			script += next > 0 ? Format("sleep 3\narrive {0}\n", next) : "";
		}
		script += next > 0 ? "follow UINavigation/newMark\n" : "follow UIPopupComingSoon/txtRestName\n";
	}
	EXPECT_EQ(PlayGame(script), 0);
}

TEST_F(PlaysAloneTest, SeesNothingThatOnlyAServerCanGive) {
	std::string script = "taught\nsleep 6\nwon 1 20\nwon 4 3\nlevel 4 1 4\nend won 900 20 10 30\nwait btnGreat 10\ntap btnGreat\n"
		"follow UILevelGoal/btnPlay\ntap UILevelGoal/btnClose\nsleep 1\nhad_server\ntap btnMenu\nsleep 1\n";
	auto misses = [&script](std::initializer_list<const char*> buttons) {
		for (const char* button : buttons) {
			script += Format("gone {0} 0.1\n", button);
		}
	};
	misses({"btnSocialController", "btnEmail"});
	script += "tap btnSetting\nwait UISetting/btnAbout 2\n";
	misses({"btnLoginFacebook", "btnLogOutFacebook", "UISetting/btnInvite", "UISetting/btnHelp", "btnPolicy"});
	script += "tap btnAbout\nwait UIDeleteAbout/btnCopy 2\n";
	misses({"btnDelete"});
	EXPECT_EQ(PlayGame(script), 0);
}

// Its button isn't there, and the map goes on with the next level.
TEST_F(PlaysAloneTest, HearsNoLessonAboutTeams) {
	EXPECT_EQ(PlayGame("taught\nsleep 6\nwon 1 20\nwon 4 8\nforget social\nforget social2\nlevel 9 1 4\nend won 900 20 10 30\nwait btnGreat 10\ntap btnGreat\n"
		"follow UILevelGoal/btnPlay\n"), 0);
}
