#pragma once

#include "engine/core/Component.h"
#include "engine/sound/AudioClip.h"

#include <memory>

class Voice;

// Plays one clip. Switching its node on plays the clip from the start, unless playsOnEnable is off; switching it off
// stops the clip. It follows real time, whatever Time::scale says, and pauses while the app is in the background.
// Without a sound device it behaves exactly the same, only nothing is heard. Tween::Volume fades it.
class AudioPlayer : public Component {
public:
	AudioClip* GetClip() const { return clip; }
	// Stops the clip that was playing.
	void SetClip(AudioClip* newClip);
	float GetVolume() const { return volume; }
	void SetVolume(float newVolume);
	bool IsLooping() const { return loop; }
	void SetLooping(bool isLooping);
	void SetPlaysOnEnable(bool isPlaying) { playsOnEnable = isPlaying; }

	// Plays the clip from the start, also when it was playing already. Does nothing while its node is switched off.
	void Play();
	// Stops the clip: IsPlaying is false at once, though the sound may fade out for some seconds.
	void Stop(float fadeSeconds = 0);
	void Pause();
	// Goes on where it was paused.
	void Resume();
	// False while it is paused.
	bool IsPlaying() const;
	// Seconds from the clip's start.
	double GetTime() const;
	void SetTime(double seconds);

protected:
	void OnEnable() override;
	void OnUpdate() override;
	void OnDisable() override;
	void OnAppPause(bool isPaused) override;

private:
	bool IsMoving() const { return isStarted && !isPaused && !isAway; }
	double GetLength() const { return clip ? clip->GetLength() : 0; }
	double Measure() const;
	bool IsAtEnd() const;
	void Rebase();
	void Tell();

	Ref<AudioClip> clip;
	float volume = 1;
	bool loop = false;
	bool playsOnEnable = true;

	// The clip was at heldTime when Time::real was startedAt, and has moved on since then, unless it is paused.
	bool isStarted = false;
	bool isPaused = false;
	bool isAway = false; // the app is in the background, or has just come back
	// The frame in which the app came back, or -1. The next frame's length still holds the time away, so isAway ends only then.
	int cameBack = -1;
	double heldTime = 0;
	double startedAt = 0;
	std::shared_ptr<Voice> voice; // null without a sound device

	COMPONENT(AudioPlayer, Component, clip, volume, loop, playsOnEnable)
};
