#include "game/ui/screens/WaitingRing.h"

#include "engine/device/App.h"
#include "engine/ui/Button.h"
#include "tests/support/TestScreen.h"

#include <gtest/gtest.h>

// As when a tab was opened twice.
TEST(WaitingRingTest, TurnsUntilTheLastQuestionIsOver) {
	App::ConnectAssets();
	TestScreen screen;
	Node* list = screen.Make("list size=600,600 +Image\n");
	auto first = WaitingRing::Show(list);
	auto second = WaitingRing::Show(list);
	for (std::shared_ptr<void>* question : {&first, &second}) {
		screen.Step();
		EXPECT_EQ(list->GetChildCount(), 1u);
		*question = nullptr;
	}
	screen.Step();
	EXPECT_EQ(list->GetChildCount(), 0u);
}

TEST(WaitingRingTest, KeepsAButtonFromBeingTappedTwice) {
	App::ConnectAssets();
	TestScreen screen;
	auto* button = screen.Make("button size=400,136 +Image +Button\n")->Get<Button>();
	std::shared_ptr<void> ring;
	int taps = 0;
	button->onClick.Add([&] {
		taps++;
		ring = WaitingRing::Show(button->node);
	});
	screen.Tap({0, 0});
	screen.Tap({0, 0});
	EXPECT_EQ(taps, 1);
	ring = nullptr;
	screen.Tap({0, 0});
	EXPECT_EQ(taps, 2);
	button->node->Destroy(); // its window was closed
	screen.Step();
	ring = nullptr;
}
