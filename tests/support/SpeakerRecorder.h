#pragma once

#include "engine/core/Time.h"
#include "engine/sound/Audio.h"
#include "engine/sound/Mixer.h"
#include "engine/storage/Files.h"
#include "engine/values/Format.h"

#include <algorithm>
#include <cmath>
#include <future>
#include <string>
#include <vector>

// Writes down what a speaker would play while a test plays the game, and beside it when each clip began. To hear a change, and
// to measure it: `sox out/level.wav -n stats`.
//
//	Routines::Start(nullptr, SpeakerRecorder::Record());
//	PlayGame(...);
//	SpeakerRecorder::Save("out/level.wav");
class SpeakerRecorder {
public:
	static Routine Record() {
		Mixer::Get().OpenForTest();
		Audio::ClearPlayed();
		samples.clear();
		clips.clear();
		double due = 0;
		for (;;) {
			co_await NextFrame();
			// The game's clocks run ahead of the thread that decodes.
			std::promise<void> decoded;
			Mixer::Get().DoLater([&decoded] { decoded.set_value(); });
			decoded.get_future().wait();
			for (const PlayedSound& sound : Audio::GetPlayed()) {
				clips += Format("{0:0.00} {1}\n", double(samples.size()) / 2 / Mixer::rate, sound.clip);
			}
			Audio::ClearPlayed();
			due += Time::unscaledDelta * Mixer::rate;
			std::vector<float> next(size_t(due) * 2);
			Mixer::Get().Mix(next.data(), int(due));
			due -= std::floor(due);
			std::ranges::transform(next, std::back_inserter(samples), [](float value) { return int16_t(std::lround(value * 32767)); });
		}
	}

	static void Save(const std::string& path) {
		auto number = [](uint32_t value, int size) {
			std::string bytes;
			for (int i = 0; i < size; i++) {
				bytes += char(value >> (8 * i));
			}
			return bytes;
		};
		std::string data(reinterpret_cast<const char*>(samples.data()), samples.size() * 2);
		Files::MakeFolder(Files::Folder(path));
		Files::Write(path, "RIFF" + number(uint32_t(36 + data.size()), 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(2, 2) + number(Mixer::rate, 4)
			+ number(4 * Mixer::rate, 4) + number(4, 2) + number(16, 2) + "data" + number(uint32_t(data.size()), 4) + data);
		Files::Write(path + ".txt", clips);
	}

private:
	static inline std::vector<int16_t> samples;
	static inline std::string clips;
};
