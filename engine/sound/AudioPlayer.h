#pragma once

#include "engine/core/Component.h"
#include "engine/sound/AudioClip.h"

#include <memory>

class Voice;

// Plays one clip. Switching its node on plays the clip from the start, unless playsOnEnable is off; switching it off
// stops it. It follows real time, whatever Time::scale says, and holds its breath while the app is in the background.
// Without a sound device it behaves exactly the same, only nothing is heard. Tween::Volume fades it.
class AudioPlayer : public Component {
public:
	AudioClip* GetClip() const { return clip; }
	// Stops what was playing.
	void SetClip(AudioClip* newClip);
	float GetVolume() const { return volume; }
	void SetVolume(float newVolume);
	bool IsLooping() const { return loop; }
	void SetLooping(bool isLooping);
	void SetPlaysOnEnable(bool isPlaying) { playsOnEnable = isPlaying; }

	// From the start, also when it was playing already. Does nothing while its node is switched off.
	void Play();
	// At once for everybody who asks; what is heard of it may fade for some seconds more.
	void Stop(float fadeSeconds = 0);
	void Pause();
	// Goes on where it was paused.
	void Resume();
	// False while it is paused.
	bool IsPlaying() const;
	bool IsPaused() const { return isPaused; }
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
	float pitch = 1;
	bool playsOnEnable = true;

	// Where it is: at heldTime when the clock showed startedAt, and moving on from there unless it stands still.
	bool isStarted = false;
	bool isPaused = false;
	bool isAway = false; // the app is in the background
	int cameBack = -1;   // the frame in which it came back; the time away ends with the next one
	double heldTime = 0;
	double startedAt = 0;
	std::shared_ptr<Voice> voice; // what is heard of it

	COMPONENT(AudioPlayer, Component, clip, volume, loop, pitch, playsOnEnable)
};
