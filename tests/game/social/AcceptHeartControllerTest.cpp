#include "engine/device/SocialNetwork.h"
#include "game/economy/HeartController.h"
#include "game/online/DataSocial.h"
#include "game/online/InternetManager.h"
#include "game/ui/popups/UIConstants.h"
#include "tests/game/online/CloudPlayer.h"
#include "tests/support/TestPopups.h"

namespace {
	class AcceptHeartControllerTest : public CloudPlayer {
	protected:
		TestPopups popups;
	};
}

TEST_F(AcceptHeartControllerTest, KeepsTheSecondGiftWhenThereIsRoomForOne) {
	Node::Create("InternetManager")->Add<InternetManager>();
	SocialNetwork::SetAccount("me");
	SocialNetwork::SignIn({}, {});
	popups.Wait(1);
	DataManager::Get<DataSocial>()->SetAccount({.type = LOGIN_TYPE::FACEBOOK, .id = "me"});
	HeartController::SetNumHeart(4);
	popups.Use(UIConstants::UIAcceptHeart);
	PopupManager::OpenPopupWindows(UIConstants::UIAcceptHeart);
	popups.Step();

	// The network answers only now. Its accounts are the test's own.
	Json gifts = Json::List();
	for (const char* id : {"1", "2"}) {
		gifts.Add(Json::Object({{"id", id}, {"from", "ben"}, {"data", R"({"type":"send_lives","userId":2})"}}));
	}
	Files::MakeFolder(folder / "content/resources");
	Files::Write(folder / "content/resources/SocialNetwork.json", Json::List({Json::Object({{"id", "me"}, {"requests", gifts}})}).ToText());
	Files::SetContent(folder / "content");
	popups.Wait(1);

	const auto getButtons = [this] { return popups.Find("scrollRect")->GetAllBelow<Button>(); };
	ASSERT_EQ(getButtons().size(), 2u);
	for (Button* accept : getButtons()) {
		accept->Click();
	}
	popups.Wait(2);
	EXPECT_EQ(HeartController::GetCurrentHeart(), 5);
	EXPECT_EQ(getButtons().size(), 1u);
}
