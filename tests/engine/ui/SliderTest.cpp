#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "tests/support/TestScreen.h"

#include <gtest/gtest.h>

TEST(SliderTest, FollowsTheFinger) {
	TestScreen screen;
	auto* slider = screen.Make(R"(slider size=400,60 +Image +Slider maxValue=10 wholeNumbers=true minFill=40
	fill anchor=fullLeft pivot=0,0.5
	knob size=60,60
)")->Get<Slider>();
	std::vector<float> told;
	slider->onChanged.Add(Action<float>([&](float value) { told.push_back(value); }));
	screen.Press({0, 0});
	screen.Move({81, 0});
	screen.Move({90, 0});
	screen.Move({900, 0});
	screen.Lift();
	EXPECT_EQ(told, (std::vector<float>{5, 7, 10}));
	EXPECT_EQ(slider->node->Find("knob")->GetLocalPosition().x, 200);
	slider->ShowValue(3);
	EXPECT_EQ(told.size(), 3u);
	EXPECT_FLOAT_EQ(slider->node->Find("fill")->GetSize().x, 120);
	slider->SetInteractable(false);
	screen.Tap({0, 0});
	EXPECT_EQ(slider->GetValue(), 3);
}

TEST(ToggleTest, ShowsItsState) {
	TestScreen screen;
	auto* toggle = screen.Make("toggle size=100,100 +Image +Toggle checked=true shownOn=@on shownOff=@off\n\ton\n\toff\n")->Get<Toggle>();
	std::vector<bool> told;
	toggle->onChanged.Add(Action<bool>([&](bool isOn) { told.push_back(isOn); }));
	EXPECT_TRUE(toggle->node->Find("on")->IsActive());
	EXPECT_FALSE(toggle->node->Find("off")->IsActive());
	screen.Tap({0, 0});
	EXPECT_FALSE(toggle->node->Find("on")->IsActive());
	EXPECT_TRUE(toggle->node->Find("off")->IsActive());
	toggle->SetChecked(false);
	EXPECT_EQ(told, std::vector{false});
}
