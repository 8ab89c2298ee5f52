#include "engine/drawing/Font.h"
#include "engine/drawing/Sprite.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioPlayer.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/SceneName.h"
#include "game/start/StartGameMain.h"
#include "game/start/UILoadingStartGame.h"
#include "game/ui/sound/AudioController.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"
#include "tests/support/TestScreen.h"

#include <gtest/gtest.h>

namespace {
	// The splash with a finger and an empty scene behind it.
	class SplashTest : public testing::Test {
	protected:
		void SetUp() override {
			Preferences::Open(folder);
			Template::AddAssets(typeid(Sprite), [](const std::string& path) -> Object* { return Atlas::FindSprite(path); });
			Template::AddAssets(typeid(AudioClip), [](const std::string& name) -> Object* { return AudioClip::Get(name); });
			Scenes::build = [](const std::string& name) { return name != SceneName::SCENE_START_GAME || Template::BuildScene(name); };
		}
		void TearDown() override {
			Scenes::Clear();
			Scenes::build = nullptr;
			Scenes::Load("");
			Scenes::Step();
			Template::Clear();
			Preferences::Close();
			Fonts::Close();
			Atlas::UnloadAll();
		}

		void Open(const std::string& scene) {
			Scenes::Load(scene);
			Scenes::Step();
		}
		void Wait(double seconds) { screen.Step(int(seconds * 60 + 0.5)); }
		void TapPlay() { screen.Tap({0, -540 + 130}); }
		bool IsSeen(const char* name) { return Scenes::Find(name) != nullptr; }
		bool IsMusicOn() {
			AudioController* audio = AudioController::Instance();
			return audio && audio->node->Find("audioMusic")->Get<AudioPlayer>()->IsPlaying();
		}

		TestFolder folder;
		TestScreen screen;
	};
}

TEST_F(SplashTest, PlayWorksOnceTheDayHasBroken) {
	Open("StartGame");
	Wait(0.4);
	EXPECT_EQ(Scenes::Find("objButtonPlay")->GetLocalScale().x, 0);
	Wait(0.7);
	EXPECT_NEAR(Scenes::Find("objButtonPlay")->GetLocalScale().x, 1.2f, 1e-4f);
	EXPECT_TRUE(IsSeen("objIconLoading"));
	Wait(2.8);
	EXPECT_TRUE(IsSeen("objIconLoading")) << "it waits 3 seconds before it loads anything";
	EXPECT_FALSE(IsMusicOn());

	Wait(0.3);
	EXPECT_FALSE(IsSeen("objIconLoading"));
	EXPECT_TRUE(IsSeen("txtPlay"));
	EXPECT_TRUE(IsMusicOn());
	for (const char* effect : {"sparkles", "petals", "steam", "birds"}) {
		EXPECT_TRUE(IsSeen(effect)) << effect;
	}
	TapPlay();
	EXPECT_TRUE(IsSeen("objButtonPlay")) << "tapped before the night was gone";

	Wait(1);
	EXPECT_EQ(Scenes::Find("imgFade")->Get<Image>()->GetColor().a, 0);
	Wait(30);
	EXPECT_EQ(Scenes::GetActiveName(), "StartGame") << "nobody has tapped yet";
	TapPlay();
	EXPECT_FALSE(IsSeen("objButtonPlay"));
	EXPECT_FALSE(IsSeen("birds"));
	EXPECT_TRUE(IsSeen("objLoading"));
	Wait(1.4);
	EXPECT_EQ(Scenes::GetActiveName(), "StartGame");
	Wait(0.2);
	EXPECT_EQ(Scenes::GetActiveName(), "DownloadData");
	EXPECT_TRUE(IsMusicOn()) << "it plays until the download screen is done";
}

TEST_F(SplashTest, GoesOnWithoutTheOtherWidgets) {
	LogLines log;
	StartGameMain* splash = screen.Make("splash +StartGameMain\n\tobjButtonPlay size=9,9")->Get<StartGameMain>();
	Wait(5);
	splash->_PlayClick();
	Wait(1.6);
	EXPECT_EQ(Scenes::GetActiveName(), "DownloadData");
	EXPECT_EQ(log.Text(), "");
}

TEST_F(SplashTest, StaysWithoutAButton) {
	StartGameMain* splash = screen.Make("splash +StartGameMain\n\ttxtPlay active=false")->Get<StartGameMain>();
	Wait(8);
	EXPECT_FALSE(IsSeen("txtPlay"));
	splash->_PlayClick();
	Wait(2);
	EXPECT_NE(Scenes::GetActiveName(), "DownloadData");
}

TEST_F(SplashTest, BarPretendsUpToItsPart) {
	Node* bar = screen.Make("bar +UILoadingStartGame\n\timgProgress size=200,20 +Image\n\timgProgressRight at=0,7\n\ttxtProgress +Text");
	Text* text = bar->Find("txtProgress")->Get<Text>();
	Node* cap = bar->Find("imgProgressRight");
	for (int round = 0; round < 2; round++) {
		EXPECT_EQ(text->GetText(), "0%");
		EXPECT_FALSE(cap->IsActive());
		Wait(0.05);
		EXPECT_EQ(text->GetText(), "0%");
		Wait(0.15);
		EXPECT_NE(text->GetText(), "Loading... 40%");
		Wait(0.3);
		EXPECT_EQ(text->GetText(), "Loading... 40%");
		EXPECT_FLOAT_EQ(bar->Find("imgProgress")->Get<Image>()->GetFillAmount(), 0.4f);
		EXPECT_NEAR(cap->GetAnchoredPosition().x, -100 - 1 + 80, 1e-3);
		EXPECT_EQ(cap->GetAnchoredPosition().y, 7);
		bar->SetActive(false);
		bar->SetActive(true);
	}
}
