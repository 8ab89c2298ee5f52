#include "engine/ui/Button.h"
#include "engine/ui/EventTrigger.h"
#include "tests/support/TestScreen.h"

#include <gtest/gtest.h>

namespace {
	class Door : public Component {
	public:
		int knocks = 0;
		void Knock() { knocks++; }
		COMPONENT(Door, Component)
		OPERATIONS(Knock)
	};
	REGISTER(Door)
}

TEST(ButtonTest, KeepsWhatTheTemplateWired) {
	TestScreen screen;
	auto* door = screen.Make(R"(door +Door
	button size=100,100 +Image +Button calls=[{call=Knock} {target=@door call=Knock}]
)")->Get<Door>();
	auto* button = door->node->GetBelow<Button>();
	int clicks = 0;
	button->onClick.Add(Action<>([&] { clicks += door->knocks; })); // after the wired ones
	screen.Tap({0, 0});
	EXPECT_EQ(clicks, 2);
	button->onClick.Clear();
	screen.Tap({0, 0});
	EXPECT_EQ(door->knocks, 4);
	EXPECT_EQ(clicks, 2);
}

// What somebody listens to on one object is not for its copies; what the template wired is.
TEST(ButtonTest, ListenersStayWithTheOriginal) {
	TestScreen screen;
	Node* first = screen.Make("it size=100,100 +Image +Door +Button calls={call=Knock} +EventTrigger entries={kind=down calls={call=Knock}}\n");
	int heard = 0;
	first->Get<Button>()->onClick.Add(Action<>([&] { heard++; }));
	first->Get<EventTrigger>()->Add(TriggerKind::Down, Action<const PointerEvent&>([&](const PointerEvent&) { heard++; }));
	Node* copy = first->Clone(screen.canvas); // lies on top
	screen.Tap({0, 0});
	EXPECT_EQ(heard, 0);
	EXPECT_EQ(copy->Get<Door>()->knocks, 2);
	EXPECT_EQ(first->Get<Door>()->knocks, 0);
}

TEST(ButtonTest, ListenersMayChangeEverything) {
	TestScreen screen;
	Node* popup = screen.Make("popup\n\tbutton size=100,100 +Image +Button\n");
	Ref<Button> button = popup->GetBelow<Button>();
	std::string told;
	button->onClick.Add(Action<>([&] {
		told += "a";
		button->onClick.Clear();
		button->onClick.Add(Action<>([&] { told += "c"; }));
		popup->Destroy();
		popup->SetActive(false);
	}));
	button->onClick.Add(Action<>([&] { told += "b"; }));
	screen.Tap({0, 0});
	EXPECT_EQ(told, "ab");
	EXPECT_FALSE(button);
	screen.Tap({0, 0});
	EXPECT_EQ(told, "ab");

	// One that goes away under the finger is never clicked.
	Ref<Button> next = screen.Make("next size=100,100 +Image +Button\n")->Get<Button>();
	next->onClick.Add(Action<>([&] { told += "d"; }));
	screen.Press({0, 0});
	next->node->Destroy();
	screen.Step();
	screen.Lift();
	EXPECT_EQ(told, "ab");
}

TEST(ButtonTest, StillBlocksWhenSwitchedOff) {
	TestScreen screen;
	int behind = 0;
	int front = 0;
	screen.Make("behind size=400,400 +Image +Button\n")->Get<Button>()->onClick.Add(Action<>([&] { behind++; }));
	Node* group = screen.Make("group +CanvasGroup\n\tfront size=100,100 +Image +Button\n");
	auto* button = group->GetBelow<Button>();
	button->onClick.Add(Action<>([&] { front++; }));
	button->SetInteractable(false);
	screen.Tap({0, 0});
	button->SetInteractable(true);
	group->Get<CanvasGroup>()->SetInteractable(false);
	screen.Tap({0, 0});
	EXPECT_EQ(front + behind, 0);
	group->Get<CanvasGroup>()->SetInteractable(true);
	screen.Tap({0, 0});
	EXPECT_EQ(front, 1);
	EXPECT_EQ(behind, 0);
	// Switched off while it is held.
	screen.Press({0, 0});
	button->SetInteractable(false);
	screen.Lift();
	EXPECT_EQ(front, 1);
}
