#include "engine/core/Time.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Keys.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Shadow.h"
#include "engine/ui/Text.h"
#include "game/spare/ButtonItem.h"
#include "game/spare/CustomContentSizeFitter.h"
#include "game/spare/InputController.h"
#include "game/spare/InputMan.h"
#include "game/spare/ScreenSizeManager.h"
#include "game/ui/input/PointerDownHandler.h"
#include "game/ui/input/PointerHoverHandler.h"
#include "game/ui/input/ScrollRectUtility.h"
#include "game/ui/popups/UIHelper.h"
#include "tests/support/TestScreen.h"

#include <gtest/gtest.h>

using QuillBarrow::Swipe;

namespace {
	class InputWidgetsTest : public testing::Test {
	protected:
		void TearDown() override {
			Tween::KillAll();
		}
		Action<> Note(const std::string& text) {
			return [this, text] { notes += text; };
		}
		TestScreen screen;
		std::string notes;
	};
}

TEST_F(InputWidgetsTest, TapsAreCounted) {
	auto* handler = screen.Make("fridge size=100,100 +Image +QuillBarrow.PointerDownHandler")->Get<QuillBarrow::PointerDownHandler>();
	handler->AddAction(0, Note("."));
	handler->AddAction(1, Note("one "));
	handler->AddAction(2, Note("two "));
	handler->AddAction(2, Note("too "));
	handler->AddAction(-1, Note("never"));
	handler->AddAction(3, {});
	EXPECT_FALSE(handler->GetAction(3));
	screen.Tap({});
	screen.Step(3);
	screen.Tap({});
	EXPECT_EQ(notes, "..");
	screen.Step(12);
	EXPECT_EQ(notes, "..two too ");
	Time::scale = 0; // real time counts
	for (int i = 0; i < 2; i++) {
		screen.Tap({});
		screen.Step(10);
	}
	Time::scale = 1;
	EXPECT_EQ(notes, "..two too .one .one ");
}

TEST_F(InputWidgetsTest, SwipesHaveADirection) {
	struct Case {
		Vector3 way;
		Direction direction;
	};
	for (auto [way, direction] : {Case{{15, 0}, Direction::None}, {{30, 10}, Direction::Right}, {{-20, 20}, Direction::Left}, {{10, 21}, Direction::Up},
			 {{0, -20}, Direction::Down}, {{0, 19}, Direction::None}}) {
		EXPECT_EQ(Swipe::GetDirection({5, 5}, Vector3(5, 5) + way, 20), direction) << way.x << " " << way.y;
	}
	EXPECT_EQ(Swipe::GetDirection({}, {}, 0), Direction::None);

	auto* menu = screen.Make("menu size=100,100 +Image +QuillBarrow.PointerHoverHandler")->Get<QuillBarrow::PointerHoverHandler>();
	auto* watcher = screen.Make("watcher +QuillBarrow.Swipe")->Get<Swipe>();
	menu->DoOnPointerDown.Add(Note("down "));
	menu->DoOnPointerUp.Add(Note("up "));
	menu->OnSwipe = [this](Direction direction) { notes += "menu" + std::to_string(int(direction)) + " "; };
	watcher->OnSwipe = [this](Direction direction) { notes += "screen" + std::to_string(int(direction)) + " "; };
	screen.Drag({0, 0}, {0, 40}, 2);
	screen.Lift();
	screen.Tap({});
	screen.Drag({200, 0}, {150, 0}, 2);
	screen.Lift();
	watcher->SetIsActive(false);
	screen.Drag({200, 0}, {150, 0}, 2);
	screen.Lift();
	EXPECT_EQ(notes, "down up menu3 screen3 down up menu0 screen2 ");
}

TEST_F(InputWidgetsTest, KeysRunTheirActions) {
	Loop::Connect(Loop::Input, [] {
		Keys::Step();
		Pointer::Step();
	});
	auto* keys = screen.Make("keys +QuillBarrow.InputController +QuillBarrow.InputMan")->Get<QuillBarrow::InputController>();
	Action<> back = Note("back ");
	keys->RegisterOnKeyUpAction(Key::Escape, back, true);
	keys->RegisterOnKeyUpAction(Key::Escape, Note("too "), true);
	QuillBarrow::InputMan::DoOnAnyKeyDown.Add(Note("any "));
	EXPECT_THROW(keys->RegisterOnKeyUpAction(Key::Escape, {}, true), Error);
	auto press = [this] {
		Keys::Send(Key::Escape, true);
		screen.Step();
		Keys::Send(Key::Escape, false);
		screen.Step();
	};
	press();
	EXPECT_EQ(notes, "any back too ");
	keys->RegisterOnKeyUpAction(Key::Escape, back, false);
	press();
	EXPECT_EQ(notes, "any back too any too ");
	keys->SetEnabled(false);
	press();
	QuillBarrow::InputMan::DoOnAnyKeyDown.Clear();
	EXPECT_EQ(notes, "any back too any too any ");
}

TEST_F(InputWidgetsTest, TheScreensRatioIsToldOnce) {
	int calls = 0;
	Action<double> listener([&calls](double ratio) {
		calls++;
		EXPECT_EQ(ratio, 1.78);
	});
	QuillBarrow::ScreenSizeManager::OnChanged.Add(listener);
	QuillBarrow::ScreenSizeManager::OnChanged.Add(listener);
	Node* manager = screen.Make("size +QuillBarrow.ScreenSizeManager");
	screen.Step(3);
	EXPECT_EQ(calls, 1);
	EXPECT_TRUE(manager->GetComponents().empty());
	EXPECT_TRUE(QuillBarrow::ScreenSizeManager::OnChanged.IsEmpty());
}

TEST_F(InputWidgetsTest, AHelpPanelCanBeClosedOnceAllIsThere) {
	Node* panel = screen.Make(
		"help size=500,500 +UIHelper btnClose=@btnClose listObjShow=[@first @second]\n"
		"\tbtnClose at=0,200 size=100,100 +Image +Button\n"
		"\tfirst +ItemScaleSimple\n"
		"\tsecond +ItemScaleSimple\n");
	panel->SetActive(false);
	panel->Get<UIHelper>()->Show();
	screen.Step(10);
	EXPECT_TRUE(panel->Find("first")->IsActive());
	EXPECT_FALSE(panel->Find("second")->IsActive());
	screen.Tap({0, 200});
	EXPECT_TRUE(panel->IsActive());
	screen.Step(30);
	EXPECT_TRUE(panel->Find("second")->IsActive());
	screen.Tap({0, 200});
	EXPECT_FALSE(panel->IsActive());
}

TEST_F(InputWidgetsTest, AListTellsOfItsOwnDragsOnly) {
	Node* pages = screen.Make(
		"pages size=400,400 +Image +ScrollView content=@list horizontal=true vertical=false\n"
		"\tlist size=400,400 +Image +ScrollView content=@rows +ScrollRectUtility\n"
		"\t\trows size=400,800\n");
	auto* list = pages->Find("list")->Get<ScrollRectUtility>();
	list->onPointerDownCallBack = Note("down ");
	list->onBeginDragCallBack = Note("begin ");
	list->onEndDragCallBack = Note("end ");
	screen.Drag({}, {0, 100}, 3);
	screen.Lift();
	screen.Drag({}, {100, 0}, 3);
	screen.Lift();
	EXPECT_EQ(notes, "down begin end down ");
}

TEST_F(InputWidgetsTest, LooksFollow) {
	Node* button = screen.Make("button +ButtonItem textComponent=@label\n\tlabel +Text text=Play +Shadow +Shadow\n");
	button->Get<ButtonItem>()->Disable();
	for (Shadow* shadow : button->Find("label")->GetAll<Shadow>()) {
		EXPECT_FALSE(shadow->IsEnabled());
	}
	Node* bubble = screen.Make(
		"bubble +Text text=Hello wraps=false +CustomContentSizeFitter horizontal=preferred vertical=preferred target=@back expandX=40\n"
		"\tback +Image\n");
	screen.Step();
	EXPECT_GT(bubble->GetSize().x, 20);
	EXPECT_EQ(bubble->Find("back")->GetSize(), bubble->GetSize() + Vector2(40, 10));
}
