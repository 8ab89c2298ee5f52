#include "engine/device/App.h"
#include "game/ads/IronSourceOfferWallManager.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataRestaurant.h"
#include "game/data/DataUtils.h"
#include "game/data/GameUtils.Rules.h"
#include "game/foundation/TimeUtils.h"
#include "tests/game/ads/AdController.h"

using IronSourceControllerTest = AdController;

TEST_F(IronSourceControllerTest, LeavesTimeBetweenTwoBreaks) {
	ads->ShowInterstitial("Map", Listen("first"));
	Pass(4);
	ASSERT_EQ(Take(), "") << "still on the screen";
	Pass(0.2);
	ASSERT_EQ(Take(), "first1");
	Pass(24);
	ads->ShowInterstitial("Map", Listen("second"));
	EXPECT_EQ(Take(), "second0");
	Pass(1);
	EXPECT_EQ(AskForBreak(), "break1");
	EXPECT_TRUE(IronSourceController::IsInterstititalShowed());
}

TEST_F(IronSourceControllerTest, ShowsNoBreakRightAfterAVideo) {
	EXPECT_EQ(AskForVideo(), "video1");
	EXPECT_EQ(AskForBreak(), "break0");
	EXPECT_EQ(AskForBreak(), "break1");
	// Coming back to the game from a video, or from buying something, isn't one either.
	Pass(30);
	auto leave = [this] {
		App::SetInBackground(true);
		EXPECT_EQ(AskForBreak(), "break0") << "nobody would see it";
		App::SetInBackground(false);
		size_t before = CountCalls("ShowAd");
		Pass(5);
		return CountCalls("ShowAd") - before;
	};
	EXPECT_EQ(AskForVideo(), "video1");
	EXPECT_EQ(leave(), 0u);
	ads->GoToIAP = true;
	EXPECT_EQ(leave(), 0u);
	EXPECT_EQ(leave(), 1u);
}

TEST_F(IronSourceControllerTest, AnswersEverybodyOnce) {
	ads->ShowInterstitial("Map", Listen("a"));
	Pass(0.5);
	ads->ShowInterstitial("Shop", Listen("b"));
	EXPECT_EQ(Take(), "a0");
	Pass(5);
	EXPECT_EQ(Take(), "b1");
	EXPECT_EQ(CountCalls("ShowAd"), 1u);
	Pass(30);
	Device::SetAnswer("ShowAd interstitial", false);
	EXPECT_EQ(AskForBreak(), "break0");
	Device::SetAnswer("ShowAd interstitial", true);

	Device::SetAnswer("WatchAd", false);
	EXPECT_EQ(AskForVideo(), "video0") << "closed before its end";
	Device::SetAnswer("WatchAd", true);
	Device::SetAnswer("ShowAd rewardedvideo", false);
	EXPECT_EQ(AskForVideo(), "video0") << "damaged";
	Device::SetAnswer("ShowAd rewardedvideo", true);
	Pass(30);
	EXPECT_EQ(AskForBreak(), "break1") << "there was no video";
	ads->ShowRewardedVideo("Social", Listen("c"), Listen("can"));
	EXPECT_EQ(Take(), "can1");
	Pass(5);
	EXPECT_EQ(Take(), "c1");
}

TEST_F(IronSourceControllerTest, TriesAgainAfterLongerAndLongerWaits) {
	for (const std::string kind : {"interstitial", "rewardedvideo"}) {
		Device::SetAnswer("LoadAd " + kind, false);
		Ads::SetTimes(0, 3);
		kind == "interstitial" ? ads->ShowInterstitial("Map") : ads->ShowRewardedVideo("Social", {});
		Device::ClearCalls();
		std::vector<int> waits;
		double last = -1;
		for (double now = 0; now < 130; now += 0.05) {
			Pass(0.05);
			if (CountCalls("LoadAd", kind) > 0) {
				if (last >= 0) {
					waits.push_back(int(now - last + 0.5));
				}
				last = now;
				Device::ClearCalls();
			}
		}
		EXPECT_EQ(waits, (std::vector{1, 3, 5, 10, 15, 20, 30, 30})) << kind;
		Device::SetAnswer("LoadAd " + kind, true);
		Pass(31);
	}
}

TEST_F(IronSourceControllerTest, AsksTheRuleOfThePlace) {
	settings->default_inter_show_place = 0;
	settings->list_inter_show_place = {{"GameWin", {2, 8, 1}}, {"GameLose", {2, 5, 1}}};
	auto isShown = [](const char* place) { return IronSourceController::CheckShowInterstitialByAdsPlace2(place); };
	EXPECT_FALSE(isShown("Shop"));
	manager->SetRestaurantLevels(2, 4);
	EXPECT_FALSE(isShown("GameLose"));
	model->common->SetInt("lose_2_5", 1);
	EXPECT_TRUE(isShown("GameLose"));
	EXPECT_FALSE(isShown("GameWin"));
	manager->SetRestaurantLevels(2, 7);
	EXPECT_TRUE(isShown("GameWin"));
	IronSourceController::ShowInterstitialByAdsPlace("Shop", Listen("shop"));
	EXPECT_EQ(Take(), "shop0");
	DataManager::GetDataCurrency()->SetBuyInAppCount(1);
	EXPECT_FALSE(isShown("GameWin")) << "who has bought something sees none";
}

// There are no real ones yet, and a pancake that stops the player brings nobody anything.
TEST_F(IronSourceControllerTest, TheGameItselfHasNoBreaksAndSellsNoWayOut) {
	GameConfigManager::Instance()->LoadLocalCfg();
	for (int restaurant : APIItemMapSupport::ListIdMap) {
		manager->SetRestaurantLevels(restaurant, 60);
	}
	for (const char* place : {"GameWin", "GameLose", "GameLoseEvent", "Map", "Shop"}) {
		EXPECT_FALSE(IronSourceController::CheckShowInterstitialByAdsPlace2(place)) << place;
	}
	EXPECT_FALSE(GameUtils::IsFeatureUnlocked(GameConfigManager::GetGlobal().levelUnlockNoAds));
}

TEST_F(IronSourceControllerTest, ReportsTheFirstTwentyBreaksByNumber) {
	DataUtils::SetInt("count_ads_interstitial", 19);
	EXPECT_EQ(AskForBreak(), "break1");
	Pass(30);
	EXPECT_EQ(AskForBreak(), "break1");
	EXPECT_EQ(CountCalls("SendAttribution", "af_inters_displayed"), 2u);
	EXPECT_EQ(CountCalls("SendAttribution", "af_inters_displayed_20_times"), 1u);
	EXPECT_EQ(DataUtils::GetInt("count_ads_interstitial"), 20);
}

TEST_F(IronSourceControllerTest, WarnsPhonesWithLittleMemoryOnce) {
	Device::SetMemory(2048);
	ads->ShowRewardedVideo2("GameWin", Listen("a"));
	Pass(5);
	EXPECT_EQ(Take(), "");
	ads->ShowRewardedVideo2("GameWin", Listen("b"));
	Pass(5);
	EXPECT_EQ(Take(), "b1");
	Device::SetMemory(0);
}

TEST_F(IronSourceControllerTest, DoublesCoinsSoManyTimesADay) {
	EXPECT_TRUE(IronSourceController::IsShowDoubleCoinV2());
	settings->limit_watch_ads_game_win = 2;
	EXPECT_TRUE(IronSourceController::IsShowDoubleCoinV2());
	IronSourceController::CountDoubleCoin();
	EXPECT_TRUE(IronSourceController::IsShowDoubleCoinV2());
	IronSourceController::CountDoubleCoin();
	EXPECT_FALSE(IronSourceController::IsShowDoubleCoinV2());
	Clock::Advance(24 * 3600);
	EXPECT_TRUE(IronSourceController::IsShowDoubleCoinV2());
	EXPECT_EQ(model->common->GetInt("RewardDoubleCoinCount"), 0);
}

TEST_F(IronSourceControllerTest, PaysTheOfferWallInGems) {
	Ads::EarnCredits(4);
	Ads::EarnCredits(3);
	Pass(0.2);
	EXPECT_EQ(IronSourceOfferWallManager::GetUnClaimCredit(), 7);
	int steps = 0;
	Action<> pay = IronSourceOfferWallManager::CanAutoPopup([&] { steps++; });
	int gems = DataManager::GetDataCurrency()->GetGems();
	pay();
	EXPECT_EQ(DataManager::GetDataCurrency()->GetGems(), gems + 7);
	EXPECT_EQ(IronSourceOfferWallManager::GetUnClaimCredit(), 0);
	steps = 0;
	pay();
	EXPECT_EQ(steps, 1) << "nothing is owed";
	EXPECT_EQ(DataManager::GetDataCurrency()->GetGems(), gems + 7);
}
