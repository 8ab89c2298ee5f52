#include "engine/core/Loop.h"
#include "engine/device/Ads.h"
#include "engine/device/App.h"
#include "engine/device/Device.h"

#include <gtest/gtest.h>

namespace {
	// Follows all that the service tells, in its order.
	class AdsTest : public testing::Test {
	protected:
		void SetUp() override {
			Ads::SetTimes(1, 4);
			Ads::Start("key");
			Pass(1.5);
			for (AdKind* ad : {&Ads::interstitial, &Ads::video}) {
				ad->onReady.Add([this] { told += "ready "; });
				ad->onLoadFailed.Add([this](const AdError& error) { told += "load failed: " + error.text + " "; });
				ad->onAvailable.Add([this](bool isAvailable) { told += isAvailable ? "available " : "unavailable "; });
				ad->onShowFailed.Add([this](const AdError& error) { told += "show failed: " + error.text + " "; });
				ad->onOpened.Add([this] { told += "opened "; });
				ad->onStarted.Add([this] { told += "started "; });
				ad->onClicked.Add([this] { told += "clicked "; });
				ad->onEnded.Add([this] { told += "ended "; });
				ad->onRewarded.Add([this] { told += "rewarded "; });
				ad->onClosed.Add([this] { told += "closed "; });
			}
			Ads::onBreak.Add([this](float seconds) { told += seconds > 0 ? "[ " : "] "; });
		}
		void TearDown() override {
			App::Close();
			for (AdKind* ad : {&Ads::interstitial, &Ads::video}) {
				for (Listeners<>* each : {&ad->onReady, &ad->onOpened, &ad->onStarted, &ad->onClicked, &ad->onEnded, &ad->onRewarded, &ad->onClosed}) {
					each->Clear();
				}
				ad->onLoadFailed.Clear();
				ad->onShowFailed.Clear();
				ad->onAvailable.Clear();
			}
			Ads::onBreak.Clear();
		}
		void Pass(double seconds) {
			for (; seconds > 0; seconds -= 0.1) {
				Loop::Step(0.1);
			}
		}
		std::string Take() { return std::exchange(told, ""); }

		std::string told;
	};
}

TEST_F(AdsTest, AreLoadedAheadAndShownOnce) {
	for (AdKind* ad : {&Ads::interstitial, &Ads::video}) {
		ad->Load();
		ad->Load();
		EXPECT_FALSE(ad->IsReady());
		Pass(1.5);
		EXPECT_EQ(Take(), "ready available ");
		EXPECT_TRUE(ad->IsReady());
		EXPECT_FALSE(ad->IsReady("another unit"));
		ad->Show("GameWin");
		EXPECT_FALSE(ad->IsReady());
		EXPECT_EQ(Take(), "");
		Pass(0.5);
		EXPECT_EQ(Take(), "[ opened started ");
		Ads::SetPaused(true);
		Pass(10);
		EXPECT_EQ(Take(), "");
		Ads::SetPaused(false);
		Pass(4.5);
		EXPECT_EQ(Take(), ad == &Ads::video ? "] ended rewarded closed " : "] ended closed ");
		ad->Show("GameWin");
		Pass(0.5);
		EXPECT_EQ(Take(), "show failed: none is ready ");
	}
}

TEST_F(AdsTest, ComeOutAsTestsSay) {
	Device::SetAnswer("LoadAd rewardedvideo", false);
	Ads::video.Load();
	Pass(1.5);
	EXPECT_EQ(Take(), "load failed: there is none right now unavailable ");
	Device::SetAnswer("LoadAd rewardedvideo", true);
	Ads::video.Load();
	Ads::interstitial.Load();
	Pass(1.5);
	Take();

	// One that isn't watched to its end pays nothing, and nothing else is shown over it.
	Device::SetAnswer("WatchAd", false);
	Ads::video.Show("GameWin");
	Ads::interstitial.Show("Map");
	Pass(0.5);
	Ads::Click();
	EXPECT_EQ(Take(), "[ opened started show failed: another one is open clicked ");
	Pass(4);
	EXPECT_EQ(Take(), "] closed ");
	Device::SetAnswer("WatchAd", true);

	Device::SetAnswer("ShowAd interstitial", false);
	Ads::interstitial.Show("Map");
	Pass(0.5);
	EXPECT_EQ(Take(), "show failed: it is damaged ");
	Device::SetAnswer("ShowAd interstitial", true);

	EXPECT_FALSE(Ads::video.IsCapped("GameWin"));
	Device::SetAnswer("IsCapped GameWin", true);
	EXPECT_TRUE(Ads::video.IsCapped("GameWin"));
	EXPECT_FALSE(Ads::video.IsCapped("DailyBonus"));
	Device::SetAnswer("IsCapped GameWin", false);
}

TEST_F(AdsTest, TellCreditsOnce) {
	Ads::onCredited.Add([this](const std::map<std::string, std::string>& earned) { told += earned.at("credits") + " "; });
	EXPECT_FALSE(Ads::offerWall.IsReady());
	Ads::EarnCredits(7);
	Ads::AskCredits();
	Pass(0.5);
	EXPECT_EQ(Take(), "7 ");
	Ads::onCredited.Clear();
}
