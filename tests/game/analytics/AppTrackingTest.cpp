#include "engine/device/Analytics.h"
#include "engine/device/TrackingConsent.h"
#include "game/analytics/FirebaseController.h"
#include "game/ui/popups/UIConstants.h"
#include "tests/support/TestPopups.h"

#include <gtest/gtest.h>

TEST(AppTrackingTest, AsksUntilThePlayerAgreed) {
	TestPopups popups;
	const char* path = "Prefabs/UI/Map/UIAppTracking";
	popups.Use(path);
	FirebaseController* service = Node::Create("analytics")->Add<FirebaseController>();
	service->SetEnabled(false);
	service->firebaseInitialized = true;
	Analytics::Clear();
	TrackingConsent::Set(TrackingAnswer::NotDetermined);
	for (bool isAsked : {true, false}) {
		PopupManager::OpenPopupWindows(path);
		popups.Wait(0.5);
		EXPECT_FALSE(popups.Find("blurObject"));
		ASSERT_TRUE(popups.Tap("btnNext"));
		popups.Wait(0.2);
		EXPECT_FALSE(PopupManager::IsActivePopup(path));
		EXPECT_EQ(Analytics::GetEvents().size(), isAsked ? 2u : 0u);
		Analytics::Clear();
	}
	TrackingConsent::Set(TrackingAnswer::NotDetermined);
}
