#include "engine/sound/AudioPlayer.h"

#include "engine/core/Loop.h"
#include "engine/core/Node.h"
#include "engine/core/Time.h"
#include "engine/sound/Audio.h"
#include "engine/sound/Mixer.h"

#include <algorithm>
#include <cmath>

REGISTER(AudioPlayer)

void AudioPlayer::OnEnable() {
	isAway = Loop::IsAppPaused();
	cameBack = -1;
	if (playsOnEnable) {
		Play();
	}
}

void AudioPlayer::OnDisable() {
	Stop();
}

void AudioPlayer::OnAppPause(bool isNow) {
	if (isNow) {
		Rebase();
		isAway = true;
		cameBack = -1;
	} else {
		cameBack = Time::frame;
	}
	Tell();
}

void AudioPlayer::OnUpdate() {
	if (isAway && cameBack >= 0 && Time::frame > cameBack) {
		Rebase();
		isAway = false;
		Tell();
	}
}

void AudioPlayer::Play() {
	Stop();
	if (!IsOn() || GetLength() == 0) {
		return;
	}
	isStarted = true;
	startedAt = Time::real;
	voice = Mixer::Get().Make(*clip->GetSound(), volume);
	if (voice) {
		Tell();
		Mixer::Get().Play(voice);
	}
	Audio::AddPlayed({clip->name, node->GetPath(), Time::real, volume, loop});
}

void AudioPlayer::Stop(float fadeSeconds) {
	if (voice) {
		voice->fadeSeconds = fadeSeconds;
		voice->isStopped = true;
		voice = nullptr;
	}
	isStarted = false;
	isPaused = false;
	heldTime = 0;
}

void AudioPlayer::Pause() {
	if (IsPlaying()) {
		Rebase();
		isPaused = true;
		Tell();
	}
}

void AudioPlayer::Resume() {
	if (isPaused) {
		Rebase();
		isPaused = false;
		Tell();
	}
}

bool AudioPlayer::IsPlaying() const {
	return isStarted && !isPaused && clip && !IsAtEnd();
}

bool AudioPlayer::IsAtEnd() const {
	return !loop && Measure() >= GetLength() - 1e-6; // sums of frame times may lack a little
}

double AudioPlayer::Measure() const {
	return heldTime + (IsMoving() ? Time::real - startedAt : 0);
}

double AudioPlayer::GetTime() const {
	double length = GetLength();
	if (!isStarted || length == 0) {
		return 0;
	}
	return loop ? std::fmod(Measure(), length) : std::min(Measure(), length);
}

void AudioPlayer::SetTime(double seconds) {
	Rebase();
	if (!isStarted) {
		return;
	}
	heldTime = std::clamp(seconds, 0.0, GetLength());
	if (voice) {
		voice->jumpTo = int64_t(heldTime * voice->GetRate());
	}
}

// Counts the clip's time from the present moment on. Must be called before a change of loop, isPaused or isAway.
void AudioPlayer::Rebase() {
	if (isStarted && IsAtEnd()) {
		Stop();
	}
	heldTime = GetTime();
	startedAt = Time::real;
}

// Tells the mixer what has changed.
void AudioPlayer::Tell() {
	if (voice) {
		voice->volume = volume;
		voice->isLooping = loop;
		voice->isPaused = isPaused || isAway;
	}
}

void AudioPlayer::SetClip(AudioClip* newClip) {
	if (newClip != clip) {
		Stop();
		clip = newClip;
	}
}

void AudioPlayer::SetVolume(float newVolume) {
	volume = std::clamp(newVolume, 0.f, 1.f);
	Tell();
}

void AudioPlayer::SetLooping(bool isLooping) {
	Rebase();
	loop = isLooping;
	Tell();
}
