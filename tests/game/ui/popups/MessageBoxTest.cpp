#include "game/ui/popups/MessageBoxData.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIUtils.h"
#include "game/ui/screens/MsgBoxBase.h"
#include "tests/support/TestPopups.h"

#include <gtest/gtest.h>

namespace {
	class MessageBoxTest : public testing::Test {
	protected:
		MessageBoxTest() {
			popups.Use(UIConstants::UIMsgBox);
			popups.Use(UIConstants::UIServerError);
		}

		Action<> Note(const std::string& event) {
			return [this, event] { events += event + " "; };
		}
		std::string TakeEvents() { return std::exchange(events, ""); }
		// With every way out connected.
		MessageBoxData MakeData(const std::string& name = "") {
			return {.chooseYes = Note("yes" + name), .chooseNo = Note("no" + name), .chooseOutside = Note("outside" + name), .onDestroy = Note("gone" + name),
				.message = "Really?", .title = "Leave", .yesText = "Yes", .noText = "No"};
		}
		void Show(const MessageBoxData& data, const std::string& suffix = "") {
			UIUtils::ShowMsgBox(data, suffix, {}, Note("hidden"));
			popups.Wait(0.5);
		}
		Sprite* GetPicture(const std::string& name) { return popups.Find(name)->Get<Image>()->GetSprite(); }

		TestPopups popups;
		std::string events;
	};
}

TEST_F(MessageBoxTest, TellsHowItEnded) {
	MessageBoxData withClose = MakeData();
	withClose.chooseClose = Note("close");
	const struct {
		MessageBoxData data;
		const char* button;
		const char* events;
	} cases[] = {
		{MakeData(), "btnYes", "yes hidden gone "},
		{MakeData(), "btnNo", "no hidden gone "},
		{MakeData(), "btnClose", "hidden gone "},
		{withClose, "btnClose", "close hidden gone "},
		{MakeData(), "btnOutSide", "hidden outside gone "},
	};
	for (const auto& one : cases) {
		Show(one.data);
		EXPECT_TRUE(popups.Tap(one.button));
		EXPECT_EQ(TakeEvents(), one.events) << one.button;
		EXPECT_TRUE(PopupManager::IsNoActivePopup());
	}
}

TEST_F(MessageBoxTest, ForgetsTheFormerRequest) {
	MessageBoxData first = MakeData("1");
	first.chooseClose = Note("close1");
	first.hideOutSideBtn = true;
	first.lockButtonAfterClick = true;
	first.dontClosePopup = true;
	first.revertBtn = true;
	first.colorBtnLeft = ColorType::Red;
	Show(first);
	Ref<UIPopWindows> box = PopupManager::GetActiveUIPopup(UIConstants::UIMsgBox);
	popups.Tap("btnYes");
	popups.Tap("btnYes");
	popups.Tap("btnOutSide");
	EXPECT_EQ(TakeEvents(), "yes1 ") << "once, and the box stays";
	EXPECT_EQ(GetPicture("btnYes"), Atlas::FindSprite("ui/btn_red"));
	EXPECT_GT(popups.Find("btnYes")->GetSiblingIndex(), popups.Find("btnNo")->GetSiblingIndex());

	Show(MakeData("2"));
	EXPECT_EQ(box, PopupManager::GetActiveUIPopup(UIConstants::UIMsgBox));
	EXPECT_EQ(GetPicture("btnYes"), Atlas::FindSprite("ui/btn_green"));
	EXPECT_LT(popups.Find("btnYes")->GetSiblingIndex(), popups.Find("btnNo")->GetSiblingIndex());
	popups.Tap("btnYes");
	EXPECT_EQ(TakeEvents(), "yes2 hidden gone2 ");

	Show(first);
	Show(MakeData("3"));
	popups.Tap("btnClose");
	EXPECT_EQ(TakeEvents(), "hidden gone3 ");
}

// "Try again" while there is still no connection: the answer to the notice is the next notice.
TEST_F(MessageBoxTest, StaysWhenTheChoiceAsksAgain) {
	int tries = 0;
	std::function<void()> request = [&] {
		if (++tries < 4) {
			UIUtils::NoInternetNotice(request);
		}
	};
	request();
	for (int i = 1; i < 4; i++) {
		EXPECT_EQ(tries, i);
		EXPECT_TRUE(popups.Find("btnYes")) << "the notice can be seen after try " << i;
		popups.Wait(0.5);
		EXPECT_TRUE(popups.Tap("btnYes"));
	}
	EXPECT_EQ(tries, 4);
	EXPECT_TRUE(PopupManager::IsNoActivePopup());

	// The same when the choice clears everything first, as logging out does.
	UIUtils::NoInternetNotice([] {
		PopupManager::ClearAllPopWindows();
		UIUtils::NoInternetNotice();
	});
	popups.Tap("btnYes");
	EXPECT_TRUE(PopupManager::IsActivePopup(std::string(UIConstants::UIMsgBox) + "no_internet"));
}

TEST_F(MessageBoxTest, ShowsOnlyWhatItIsGiven) {
	Show({.message = "Saved", .yesText = "OK", .hideCloseBtn = true, .uiTopLayer = true});
	for (const char* name : {"btnNo", "btnClose", "txtTitle", "ribbon"}) {
		EXPECT_EQ(popups.Find(name), nullptr) << name;
	}
	EXPECT_EQ(popups.Find("btnYes")->Find("label")->Get<Text>()->GetText(), "OK");
	Canvas* canvas = PopupManager::GetActiveUIPopup(UIConstants::UIMsgBox)->uiCanvas;
	EXPECT_EQ(canvas->GetSortingLayer(), PopupManager::UI_TOP_LAYER);
	EXPECT_EQ(canvas->GetSortingOrder(), 200);

	// A title stays within its ribbon.
	Show({.message = "Saved", .title = "Many more golden pancakes needed", .yesText = "OK"});
	const Text* title = popups.Find("txtTitle")->Get<Text>();
	EXPECT_LE(title->GetPreferredWidth() * title->GetShownFontSize() / title->GetFontSize(), title->node->GetSize().x + 1);

	// As high as its message.
	float height = popups.Find("root")->GetSize().y;
	std::string longMessage;
	for (int i = 0; i < 60; i++) {
		longMessage += "Pancakes! ";
	}
	Show({.message = longMessage, .yesText = "OK"});
	EXPECT_GT(popups.Find("root")->GetSize().y, height + 200);
	EXPECT_EQ(canvas->GetSortingLayer(), PopupManager::UI_LAYER);
}

TEST_F(MessageBoxTest, ApologisesOnceForAnUnexpectedError) {
	UIUtils::UnexpectErrorNotice(Note("told"));
	popups.Wait(0.5);
	EXPECT_TRUE(popups.Tap("btnOk"));
	EXPECT_EQ(TakeEvents(), "told ");
	EXPECT_TRUE(PopupManager::IsNoActivePopup());
}
