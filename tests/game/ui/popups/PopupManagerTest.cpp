#include "engine/storage/Files.h"
#include "game/foundation/Md5Utils.h"
#include "game/seasons/EventPopupData.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIUtils.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"
#include "tests/support/TestPopups.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {
	std::string events;

	// Writes down what happens to it.
	class NotingPopup : public UIPopWindows {
	public:
		void OnShow() override {
			events += GetArgs<std::string>() ? "show:" + *GetArgs<std::string>() + " " : "show ";
			Base::OnShow();
		}

	protected:
		void UpdateUI() override { events += GetArgs<std::string>() ? "update:" + *GetArgs<std::string>() + " " : "update "; }

		COMPONENT(NotingPopup, UIPopWindows)
	};
	REGISTER(NotingPopup)

	Action<> Note(const std::string& event) {
		return [event] { events += event + " "; };
	}
	std::string TakeEvents() {
		return std::exchange(events, "");
	}
	int GetOrder(const std::string& key) {
		return PopupManager::GetActiveUIPopup(key)->uiCanvas->GetSortingOrder();
	}

	class PopupManagerTest : public testing::Test {
	protected:
		PopupManagerTest() {
			const std::string parts = " +Canvas overrideSorting=true sortingLayer=Default +Raycaster\n\tbtnOutSide +Image +Button\n\troot +CanvasGroup\n\t\tbtnClose +Image +Button\n";
			popups.Add("First +NotingPopup" + parts);
			popups.Add("Second +NotingPopup" + parts);
			popups.Add("Pooled +NotingPopup m_PoolUI=true" + parts);
			popups.Add("UIChooseData +NotingPopup" + parts);
			TakeEvents();
		}

		TestPopups popups;
	};
}

TEST_F(PopupManagerTest, TellsThePopupAndItsOpenerOfEachStep) {
	UIPopWindows* loaded = nullptr;
	PopupSetup setup{.args = std::string("a"), .onShowCallBack = Note("shown"), .onHideCallBack = Note("hidden"), .onLoaded = [&](UIPopWindows* popup) { loaded = popup; }};
	PopupManager::OpenPopupWindows("Test/First", setup);
	EXPECT_EQ(TakeEvents(), "update show:a ") << "an active template shows its content before it has arguments";
	EXPECT_EQ(loaded, PopupManager::GetActiveUIPopup("Test/First"));
	popups.Wait(0.3);
	EXPECT_EQ(TakeEvents(), "");
	EXPECT_FALSE(popups.Tap("btnOutSide")) << "not while it pops up";
	popups.Wait(0.1);
	EXPECT_EQ(TakeEvents(), "shown ");
	EXPECT_EQ(loaded->node->GetLocalScale(), Vector3(1, 1, 1));

	// Open already: shown again with what is given now.
	PopupManager::OpenPopupWindows("Test/First", {.args = std::string("b"), .onHideCallBack = Note("hidden b")});
	EXPECT_EQ(TakeEvents(), "show:b ");
	EXPECT_EQ(loaded, PopupManager::GetActiveUIPopup("Test/First"));
	popups.Wait(0.4);
	EXPECT_TRUE(popups.Tap("btnOutSide"));
	EXPECT_EQ(TakeEvents(), "hidden b ");
	EXPECT_EQ(PopupManager::GetActiveUIPopup("Test/First"), nullptr);
}

TEST_F(PopupManagerTest, PutsEachPopupAboveAllBefore) {
	for (const char* name : {"First", "Second", "First", "UIChooseData"}) {
		PopupManager::OpenPopupWindows(std::string("Prefabs/UI/Map/") + name);
	}
	PopupManager::OpenPopupWindows("Prefabs/UI/Map/First", {.suffix = "2"});
	EXPECT_EQ(GetOrder("Prefabs/UI/Map/Second"), 3);
	EXPECT_EQ(GetOrder("Prefabs/UI/Map/First"), 4);
	EXPECT_EQ(GetOrder("Prefabs/UI/Map/First2"), 6) << "the choice of progress counts, though it keeps its own place";
	EXPECT_EQ(GetOrder(UIConstants::UIChooseData), 0);
	EXPECT_EQ(PopupManager::GetActiveUIPopup("Prefabs/UI/Map/First")->uiCanvas->GetSortingLayer(), PopupManager::UI_LAYER);
	EXPECT_EQ(PopupManager::IncreasePopupOrder(3), 9);

	PopupManager::ClearAllPopWindows();
	EXPECT_TRUE(PopupManager::IsNoActivePopup());
	PopupManager::OpenPopupWindows("Prefabs/UI/Map/First");
	EXPECT_EQ(GetOrder("Prefabs/UI/Map/First"), 10) << "it never falls";
}

TEST_F(PopupManagerTest, UsesAPooledPopupAgainEvenAtOnce) {
	int timesReopened = 0;
	std::function<void()> reopen = [&] {
		if (++timesReopened < 3) {
			PopupManager::OpenPopupWindows("Test/Pooled", {.onShowCallBack = Note("shown"), .onHideCallBack = reopen});
		}
	};
	PopupManager::OpenPopupWindows("Test/Pooled", {.onShowCallBack = Note("never shown"), .onHideCallBack = reopen});
	Ref<UIPopWindows> popup = PopupManager::GetActiveUIPopup("Test/Pooled");
	popups.Wait(0.1);
	EXPECT_TRUE(popups.Tap("btnClose")) << "while it still pops up";
	popups.Wait(0.5);
	EXPECT_EQ(TakeEvents(), "update show show update shown ") << "only the latest opening counts, once";
	EXPECT_EQ(popup->node->GetLocalScale(), Vector3(1, 1, 1));
	EXPECT_TRUE(popups.Tap("btnClose")) << "its buttons still work";
	popups.Wait(0.5);
	EXPECT_TRUE(popups.Tap("btnClose"));
	EXPECT_EQ(timesReopened, 3);
	EXPECT_EQ(popup, PopupManager::GetActiveUIPopup("Test/Pooled"));
	EXPECT_FALSE(PopupManager::IsActivePopup("Test/Pooled"));
}

// As the search for teams does: it waits behind a team's page with its opener's callback, and goes with its own close button.
TEST_F(PopupManagerTest, APopupMayChooseWhenItIsKept) {
	PopupManager::OpenPopupWindows("Test/First", {.onHideCallBack = Note("hidden")});
	Ref<UIPopWindows> popup = PopupManager::GetActiveUIPopup("Test/First");
	popup->SetPoolUI(true);
	Action<> kept = std::exchange(popup->onHideCallBack, {});
	TakeEvents();
	popup->OnCloseClick();
	popups.Step();
	EXPECT_EQ(TakeEvents(), "");
	PopupManager::OpenPopupWindows("Test/First", {.onHideCallBack = kept});
	EXPECT_EQ(popup, PopupManager::GetActiveUIPopup("Test/First"));
	TakeEvents();
	popup->SetPoolUI(false);
	EXPECT_TRUE(popups.Tap("btnClose"));
	EXPECT_EQ(TakeEvents(), "hidden ");
	EXPECT_FALSE(popup);
}

TEST_F(PopupManagerTest, LoadsAnewWhatOthersHaveDestroyed) {
	PopupManager::OpenPopupWindows("Test/First");
	Ref<UIPopWindows> lost = PopupManager::GetActiveUIPopup("Test/First");
	lost->node->Destroy();
	PopupManager::OpenPopupWindows("Test/First");
	EXPECT_NE(PopupManager::GetActiveUIPopup("Test/First"), lost);
	popups.Step();
	EXPECT_FALSE(lost);
	EXPECT_TRUE(PopupManager::IsActivePopup("Test/First"));
}

TEST_F(PopupManagerTest, SaysWhichPopupIsMissing) {
	LogLines lines;
	PopupManager::OpenPopupWindows("Test/Frist", {.onLoaded = [](UIPopWindows*) { events += "loaded "; }});
	EXPECT_TRUE(PopupManager::IsNoActivePopup());
	EXPECT_EQ(TakeEvents(), "");
	EXPECT_EQ(lines.Text(), "[ERROR] [PopupManager] There is no popup Test/Frist\n");

	PopupManager::OpenPopupWindows("Test/First", {.onLoaded = [](UIPopWindows* popup) { popup->OnCloseClick(); }});
	PopupManager::OpenPopupWindows("Test/Pooled");
	PopupManager::OpenPopupWindows("Test/Pooled");
	EXPECT_EQ(lines.Count(), 1u) << "the others are there, also the one that closes at once";
}

// As the spinner of a request that is answered at once.
TEST_F(PopupManagerTest, MayBeClosedOrAskedForAgainWhileItAppears) {
	popups.Use(UIConstants::UILoadingTime);
	auto countSpinners = [] {
		return std::ranges::count_if(PopupManager::GetUICanvas()->node->GetChildren(), [](Node* popup) { return popup->IsActive(); });
	};
	UIUtils::ShowLoadIndicator(5, Note("late"), {}, [] { UIUtils::HideLoadIndicator(); });
	EXPECT_EQ(countSpinners(), 0);
	UIUtils::ShowLoadIndicator(1, {}, {}, [] { UIUtils::ShowLoadIndicator(1); });
	EXPECT_EQ(countSpinners(), 1);
	popups.Wait(6);
	EXPECT_EQ(countSpinners(), 0);
	EXPECT_EQ(TakeEvents(), "");
}

TEST_F(PopupManagerTest, LetsTheMapMakeRoom) {
	PopupManager::onPopupShown.Add(Note("room"));
	PopupManager::onAllPopupsClosed.Add(Note("back"));
	PopupManager::OpenPopupWindows(UIConstants::UIChooseData);
	PopupManager::OpenPopupWindows("Test/First", {.onHideCallBack = Note("hidden")});
	EXPECT_EQ(TakeEvents(), "update show update show room ");
	popups.Tap("btnClose");
	EXPECT_EQ(TakeEvents(), "hidden ");
	popups.Tap("btnClose");
	EXPECT_EQ(TakeEvents(), "back ");
}

// Their templates come from the server.
TEST_F(PopupManagerTest, OpensADownloadedPopupOnceWhateverItHolds) {
	TestFolder folder;
	Files::SetData(folder);
	EventPopupData event{.id = 7, .asset_url = "https://example.com/spring"};
	Files::MakeFolder(folder / "event_popup/spring");
	Files::Write(folder / ("event_popup/" + Md5Utils::CreateMD5Hash(event.asset_url)), R"({"dir": "spring"})");
	Files::Write(folder / "event_popup/spring/UISpring.txt", "UISpring +Canvas +UIPopWindows +Sheller command=rm\n"
		"\tbtnClose +Button calls=[{target=@ call=Release} {call=OnCloseClick} {target=@UISpring call=system}]\n"
		"\tstolen = ../../../Preferences\n\ticon +Image sprite=../../secret\n");
	LogLines lines;
	PopupManager::OpenPopupWindows("UISpring", {.eventPopupData = &event});
	Ref<UIPopWindows> popup = PopupManager::GetActiveUIPopup("UISpring");
	ASSERT_TRUE(popup);
	PopupManager::OpenPopupWindows("UISpring", {.eventPopupData = &event});
	EXPECT_EQ(popup, PopupManager::GetActiveUIPopup("UISpring"));
	EXPECT_EQ(lines.Count("there is no component Sheller"), 1u) << lines.Text();
	EXPECT_TRUE(popups.Tap("btnClose")) << "only what a component offers can be wired";
	EXPECT_FALSE(popup);

	event.asset_url = "https://example.com/missing";
	PopupManager::OpenPopupWindows("UIMissing", {.eventPopupData = &event});
	EXPECT_EQ(PopupManager::GetActiveUIPopup("UIMissing"), nullptr);
	EXPECT_EQ(lines.Count("UIMissing"), 1u) << lines.Text();
	popups.Step();
	Files::SetData("");
}
