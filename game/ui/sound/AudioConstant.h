#pragma once

#include "engine/core/OfRun.h"

enum class StateAudio : int { Normal, Pause };
enum class LocationAudio : int { GamePlay, Map };

// How loud the player wants it, and whether the game's sounds stand still.
class AudioConstant {
public:
	static constexpr float music_default = 0.8f;
	static constexpr float sound_default = 0.65f;
	static constexpr float fadeOutSeconds = 1.2f; // music that is cut off leaves a hole until the next begins
	static constexpr const char* KeyVolumeMusic = "KeyVolumeMusic";
	static constexpr const char* KeyVolumeSound = "KeyVolumeSound";
	static constexpr const char* KeyVolumeSoundCus = "KeyVolumeSoundCus";

	static inline OfRun<StateAudio> stateAudio{StateAudio::Normal};
	static inline OfRun<LocationAudio> locationAudio{LocationAudio::GamePlay};
	static void SetLocation(LocationAudio location) { locationAudio = location; }

	// From 0 to 1, kept on the device.
	static float GetVolumeMusic();
	static float GetVolumeSound();
	static float GetVolumeSoundCus(); // of the customers' voices
	static void SetVolumeMusic(float volumeSet);
	static void SetVolumeSound(float volumeSet);
	static void SetVolumeSoundCus(float volumeSet);
	// The volume after a tap on the button that turns music or sounds off and on: 0, or as loud as for a new player.
	static float ToggleMusic();
	static float ToggleSound();
	// A step louder or softer. Ten steps down are silence.
	static float Step(float volume, float by);

	// --- nothing calls these yet ---
	static void SetStateAudio(StateAudio state) { stateAudio = state; }
};
