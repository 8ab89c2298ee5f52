#include "engine/sound/Audio.h"

#include "engine/core/OfRun.h"
#include "engine/sound/Mixer.h"

#include <algorithm>

static OfRun<std::vector<PlayedSound>> played;

void Audio::Open() {
	Mixer::Get().Open();
}

void Audio::Close() {
	Mixer::Get().Close();
	SetVolume(1);
}

void Audio::SetVolume(float volume) {
	Mixer::Get().volume = std::clamp(volume, 0.f, 1.f);
}

float Audio::GetVolume() {
	return Mixer::Get().volume;
}

const std::vector<PlayedSound>& Audio::GetPlayed() {
	return played;
}

void Audio::ClearPlayed() {
	played.clear();
}

void Audio::AddPlayed(PlayedSound sound) {
	if (played.size() == 1000) {
		played.erase(played.begin());
	}
	played.push_back(std::move(sound));
}
