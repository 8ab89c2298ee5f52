#include "engine/device/Ads.h"
#include "tests/support/TestPopups.h"

#include <gtest/gtest.h>

TEST(AdBreakTest, CoversTheGameUntilTheAdvertisementIsOver) {
	TestPopups popups;
	Node* notice = Template::Make("Prefabs/UI/Common/UIAdBreak", PopupManager::GetUICanvas()->node);
	notice->FindBelow("screen")->SetActive(false);
	std::string told;
	Ads::interstitial.onClicked.Add([&] { told += "clicked "; });
	Ads::interstitial.onEnded.Add([&] { told += "ended "; });
	Ads::interstitial.onClosed.Add([&] { told += "closed "; });
	Ads::Start("");
	for (bool isPatient : {true, false}) {
		Ads::interstitial.Load();
		popups.Wait(0.6);
		ASSERT_TRUE(Ads::interstitial.IsReady());
		EXPECT_FALSE(popups.Find("btnClose"));
		Ads::interstitial.Show("Map");
		popups.Wait(2.5);
		EXPECT_TRUE(popups.Find("btnClose"));
		popups.TestScreen::Tap({0, 0});
		isPatient ? popups.Wait(0.7) : void(popups.Tap("btnClose"));
		EXPECT_EQ(std::exchange(told, ""), isPatient ? "clicked ended closed " : "clicked closed ");
		EXPECT_FALSE(popups.Find("btnClose"));
	}
	Ads::interstitial.onClicked.Clear();
	Ads::interstitial.onEnded.Clear();
	Ads::interstitial.onClosed.Clear();
	Ads::onBreak.Clear();
}
