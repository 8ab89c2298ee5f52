#include "engine/device/App.h"
#include "engine/device/Device.h"
#include "engine/drawing/Painter.h"
#include "engine/storage/Files.h"
#include "game/quests/DailyQuestManager.h"
#include "game/services/NativeShareUtils.h"
#include "game/spare/ScreenShotUtility.h"
#include "tests/game/data/DataStores.h"
#include "tests/support/TestScreen.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {
	class SharingTest : public DataStores {
	protected:
		void SetUp() override {
			DataStores::SetUp();
			Files::SetData(folder);
			ASSERT_TRUE(Painter::Open({1920, 1080, true, "test"}));
		}
		std::string GetShares() {
			std::string shares;
			for (const DeviceCall& call : Device::GetCalls()) {
				shares += call.name == "Share" ? call.text + "\n" : "";
			}
			Device::ClearCalls();
			return shares;
		}

		TestScreen screen;
	};

	std::string Describe(Texture* picture, int x, int y) {
		const Pixels pixels = picture->GetPixels();
		const Color32 color = pixels.At(x, y);
		return std::to_string(pixels.width) + "x" + std::to_string(pixels.height) + " " + std::to_string(color.r) + "," + std::to_string(color.g) + ","
			+ std::to_string(color.b) + "," + std::to_string(color.a);
	}
}

TEST_F(SharingTest, SharesTheScreenOnceUntilThePlayerIsBack) {
	Node* share = Template::Get("Prefabs/NativeShareUtils")->Clone();
	Node* frame = share->Find("CanvasShareObj");
	for (int time = 0; time < 2; time++) {
		NativeShareUtils::ShareBtnPress();
		NativeShareUtils::ShareBtnPress();
		EXPECT_TRUE(frame->IsActive());
		screen.Step(3);
		EXPECT_FALSE(frame->IsActive()) << "the game goes on without it";
		screen.Step(90);
		const std::string shares = GetShares();
		EXPECT_TRUE(shares.ends_with(" (screenshot.png)\n")) << shares;
		EXPECT_EQ(std::ranges::count(shares, '\n'), 1) << shares;
	}
}

TEST_F(SharingTest, ChoosesTheAppThatIsThere) {
	NativeShareUtils::ShareOnMessager("Hello");
	Device::SetAnswer("HasApp com.facebook.mlite", true);
	NativeShareUtils::ShareOnMessager("Hello");
	EXPECT_EQ(GetShares(), "Brindle: Hello\nBrindle: Hello to com.facebook.mlite\n");
	EXPECT_EQ(Device::GetClipboard(), "Hello") << "to paste where there is no sheet";
}

TEST_F(SharingTest, TakesAPictureOfAPartOfTheScreen) {
	screen.Make("behind size=1000,1000 +Image color=#0000FF\n");
	Node* card = screen.Make("card at=100,50 size=40,20 +Image color=#FF0000\n\tpart anchor=topRight pivot=1,1 size=20,10 +Image color=#00FF00\n");
	Node* empty = screen.Make("empty active=false at=100,50 size=40,20\n\tpart anchor=topRight pivot=1,1 size=20,10 +Image color=#00FF00\n");
	std::vector<std::string> seen;
	auto tell = [&seen](Texture* picture) {
		std::unique_ptr<Texture> own(picture);
		seen.push_back(Describe(picture, 2, 2) + " " + Describe(picture, 38, 18));
	};
	ScreenShotUtility::GetScreenShot(card, tell);
	ScreenShotUtility::GetScreenShotEx(empty, tell);
	screen.Step(2);
	EXPECT_EQ(seen, (std::vector<std::string>{"40x20 255,0,0,255 40x20 0,255,0,255", "40x20 0,0,0,0 40x20 0,255,0,255"}));
}
