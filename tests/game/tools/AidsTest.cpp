#include "game/tools/Utilities.Aids.h"

#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "engine/ui/Keys.h"
#include "game/tools/FPSCounter.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

namespace Utilities = QuillBarrow::Utilities;

TEST(Aids, OnlyListedDevicesAreForDevelopers) {
	TestFolder folder;
	Files::SetData(folder / "data");
	Files::SetContent(folder);
	EXPECT_FALSE(Utilities::IsDebugDevice());
	Files::MakeFolder(folder / "resources");
	Files::Write(folder / "resources/BuildSettings.json", R"({"debug_devices": ["other", ")" + Device::GetId() + "\"]}");
	EXPECT_TRUE(Utilities::IsDebugDevice());
	Files::Write(folder / "resources/BuildSettings.json", R"({"debug_devices": ["other"]})");
	EXPECT_FALSE(Utilities::IsDebugDevice());
	Files::SetData("");
	Files::SetContent("");
}

TEST(Aids, KnowsTheDigitsPressed) {
	Loop::Connect(Loop::Input, Keys::Step);
	EXPECT_EQ(Utilities::IsPressed_Num(), -1);
	Keys::Send(Key('7'), true);
	Keys::Send(Key(0x4000005B), true); // 3 on the keypad
	Loop::Step(1 / 60.0);
	EXPECT_EQ(Utilities::IsPressed_Num(), 3);
	EXPECT_TRUE(Utilities::IsPressed_Num(7));
	Keys::Send(Key('7'), false);
	Keys::Send(Key(0x4000005B), false);
	Loop::Step(1 / 60.0);
	EXPECT_EQ(Utilities::IsPressed_Num(), -1);
	Loop::Connect(Loop::Input, nullptr);
}

TEST(Aids, ShowsTheFrameRateOnce) {
	Utilities::CreateFPSShower();
	Utilities::CreateFPSShower();
	EXPECT_EQ(Scenes::FindComponents<QuillBarrow::FPSCounter>().size(), 1u);
	EXPECT_GT(Utilities::TotalAllocatedMemory(), 1);
	EXPECT_GE(Utilities::TotalReservedMemory(), Utilities::TotalAllocatedMemory());
	Scenes::Clear();
}
