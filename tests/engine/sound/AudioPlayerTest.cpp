#include "engine/core/Loop.h"
#include "engine/core/Node.h"
#include "engine/core/Scenes.h"
#include "engine/core/Time.h"
#include "engine/motion/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/sound/AudioPlayer.h"
#include "engine/sound/Mixer.h"

#include <gtest/gtest.h>

#include <cstring>

namespace {
	// A wave file whose samples count up from 0.
	std::string MakeWave(int count, int rate = Mixer::rate) {
		auto number = [](uint32_t value, int size) { return std::string(reinterpret_cast<char*>(&value), size); };
		std::string data;
		for (int i = 0; i < count; i++) {
			data += number(uint32_t(i % 32000), 2);
		}
		return "RIFF" + number(uint32_t(36 + data.size()), 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(1, 2) + number(uint32_t(rate), 4) +
			number(uint32_t(rate * 2), 4) + number(2, 2) + number(16, 2) + "data" + number(uint32_t(data.size()), 4) + data;
	}

	class AudioPlayerTest : public testing::Test {
	protected:
		void SetUp() override { Audio::ClearPlayed(); }
		void TearDown() override {
			Time::scale = 1;
			Tween::KillAll();
			Scenes::Clear();
			Audio::Close();
			Loop::Step(0);
		}
		void Frames(int count) {
			for (int i = 0; i < count; i++) {
				Loop::Step(0.1);
			}
		}
		std::unique_ptr<AudioClip> clip{AudioClip::Decode(MakeWave(Mixer::rate / 2), "half")}; // half a second
		Node* node = Node::Create("player");
		AudioPlayer* player = node->Add<AudioPlayer>();
	};
}

TEST_F(AudioPlayerTest, EndsByTheClockWithoutADevice) {
	player->SetClip(clip.get());
	EXPECT_FALSE(player->IsPlaying());
	Time::scale = 0; // real time counts
	player->Play();
	Frames(4);
	EXPECT_TRUE(player->IsPlaying());
	EXPECT_NEAR(player->GetTime(), 0.4, 1e-6);
	Frames(1);
	EXPECT_FALSE(player->IsPlaying());
	player->SetLooping(true); // too late
	EXPECT_FALSE(player->IsPlaying());
	player->Play();
	Frames(7);
	EXPECT_TRUE(player->IsPlaying());
	EXPECT_NEAR(player->GetTime(), 0.2, 1e-6);
	ASSERT_EQ(Audio::GetPlayed().size(), 2u);
	EXPECT_EQ(Audio::GetPlayed()[1].clip, "half");
	EXPECT_TRUE(Audio::GetPlayed()[1].isLooping);
}

TEST_F(AudioPlayerTest, ItsNodeStartsAndStopsIt) {
	player->SetClip(clip.get());
	node->SetActive(false);
	player->Play(); // can't
	EXPECT_FALSE(player->IsPlaying());
	node->SetActive(true);
	Frames(2);
	EXPECT_TRUE(player->IsPlaying());
	node->SetActive(false);
	EXPECT_FALSE(player->IsPlaying());
	node->SetActive(true);
	EXPECT_EQ(player->GetTime(), 0); // from the start again
	player->SetPlaysOnEnable(false);
	node->SetActive(false);
	node->SetActive(true);
	EXPECT_FALSE(player->IsPlaying());
	EXPECT_EQ(Audio::GetPlayed().size(), 2u);
}

TEST_F(AudioPlayerTest, PausesWithTheAppAndByHand) {
	player->SetClip(clip.get());
	player->Resume(); // nothing was paused
	EXPECT_FALSE(player->IsPlaying());
	player->Play();
	Frames(1);
	player->Pause();
	Frames(9);
	EXPECT_FALSE(player->IsPlaying());
	player->Resume();
	Frames(1);
	EXPECT_NEAR(player->GetTime(), 0.2, 1e-6);
	Loop::ReportPause(true);
	Frames(3);
	Loop::ReportPause(false);
	Loop::Step(600); // the frame that holds the time away
	EXPECT_TRUE(player->IsPlaying());
	Frames(1);
	EXPECT_NEAR(player->GetTime(), 0.3, 1e-6);
}

// The next scene's music is switched on like that, when the player has left the app while the scene was loading.
TEST_F(AudioPlayerTest, WhatIsSwitchedOnBehindTheHomeScreenWaits) {
	player->SetClip(clip.get());
	node->SetActive(false);
	Loop::ReportPause(true);
	node->SetActive(true);
	Frames(3);
	EXPECT_EQ(player->GetTime(), 0);
	node->SetActive(false);
	Loop::ReportPause(false);
	Frames(1);
	node->SetActive(true);
	Frames(1);
	EXPECT_NEAR(player->GetTime(), 0.1, 1e-6);
	Loop::ReportPause(true);
	Loop::ReportQuit(); // the next game begins
	node->SetActive(false);
	node->SetActive(true);
	Frames(1);
	EXPECT_NEAR(player->GetTime(), 0.1, 1e-6);
}

TEST_F(AudioPlayerTest, ABrokenClipIsOneLogLineAndSilence) {
	std::string log;
	int number = Log::Subscribe([&](const LogMessage& message) { log += message.text + "\n"; });
	EXPECT_EQ(AudioClip::Decode("OggS but not really", "bad"), nullptr);
	EXPECT_EQ(AudioClip::Get("No_Such_Clip"), nullptr);
	Log::Unsubscribe(number);
	EXPECT_EQ(std::count(log.begin(), log.end(), '\n'), 1);
	EXPECT_TRUE(log.starts_with("Can't play the sound bad: ")) << log;
}

// What a device would hear.
class HearingTest : public AudioPlayerTest {
protected:
	void SetUp() override {
		AudioPlayerTest::SetUp();
		Mixer::Get().OpenForTest();
	}
	// As whole samples, of the left side.
	std::vector<int> Hear(int count) {
		std::vector<float> stereo(size_t(count) * 2);
		Mixer::Get().Mix(stereo.data(), count);
		std::vector<int> heard;
		for (int i = 0; i < count; i++) {
			heard.push_back(int(std::lround(stereo[size_t(i) * 2] * 32768)));
		}
		return heard;
	}
	// Decoding happens on another thread.
	void Wait() {
		for (int i = 0; i < 20000 && player->GetClip()->GetSound()->GetSamples()->ready < player->GetClip()->GetSound()->GetSamples()->count; i++) {
			std::this_thread::sleep_for(std::chrono::milliseconds(1));
		}
	}
};

TEST_F(HearingTest, LoopsWithoutAGap) {
	std::unique_ptr<AudioClip> tiny(AudioClip::Decode(MakeWave(5), "tiny"));
	player->SetClip(tiny.get());
	player->SetLooping(true);
	player->Play();
	Wait();
	EXPECT_EQ(Hear(7), (std::vector{0, 1, 2, 3, 4, 0, 1}));
	EXPECT_EQ(Hear(7), (std::vector{2, 3, 4, 0, 1, 2, 3}));
	player->Stop(); // fades within milliseconds
	Hear(Mixer::rate / 100);
	EXPECT_EQ(Hear(3), (std::vector{0, 0, 0}));
}

TEST_F(HearingTest, FadesAfterItsEndWhenItIsToldTo) {
	player->SetClip(clip.get());
	player->Play();
	Wait();
	Hear(10000);
	player->Stop(0.1f);
	EXPECT_FALSE(player->IsPlaying());
	EXPECT_NEAR(Hear(2206).back(), 12205 / 2, 20);
	EXPECT_EQ(Hear(2300).back(), 0);
}

TEST_F(HearingTest, ManyAtOnceStayInRange) {
	player->SetClip(clip.get());
	for (int i = 0; i < 40; i++) {
		Node::Create("other")->Add<AudioPlayer>()->SetClip(clip.get());
	}
	for (AudioPlayer* each : Scenes::FindComponents<AudioPlayer>()) {
		each->Play();
	}
	Wait();
	std::vector<int> heard = Hear(20000);
	EXPECT_EQ(heard[10], 410);
	EXPECT_LE(*std::max_element(heard.begin(), heard.end()), 32768);
	EXPECT_GT(heard[19999], 32000);
}
