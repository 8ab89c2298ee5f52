#pragma once

#include <string>
#include <vector>

// One clip that was started, for tests and for the log.
struct PlayedSound {
	std::string clip;
	std::string player; // its node's path
	double time;        // Time::real
	float volume;
	bool isLooping;
};

// The sound device, and the volume of the whole game. AudioPlayer plays the single sounds.
namespace Audio {
	// Called by the app when it starts, unless it is to be silent. Returns at once; the device opens on another thread.
	// Without one the game runs the same, only nothing is heard.
	void Open();
	void Close();

	// The volume of the whole game, from 0 to 1. Tween::Value(Audio::GetVolume(), 0, 1, Audio::SetVolume) fades it.
	void SetVolume(float volume);
	float GetVolume();

	// The last 1000 sounds that were started, the latest at the end.
	const std::vector<PlayedSound>& GetPlayed();
	void ClearPlayed();
	// Called by AudioPlayer.
	void AddPlayed(PlayedSound sound);
}
