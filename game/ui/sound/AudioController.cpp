#include "game/ui/sound/AudioController.h"

#include "engine/motion/Tween.h"
#include "engine/sound/AudioPlayer.h"
#include "game/ui/sound/AudioConstant.h"

REGISTER(AudioController)

namespace {
	bool CanPlay(const AudioPlayer* player) {
		return player && player->GetClip();
	}
}

void AudioController::PlayMusic() {
	if (!CanPlay(audioMusic) || isPlay) {
		return;
	}
	isPlay = true;
	audioMusic->SetVolume(0);
	Tween::Volume(audioMusic, AudioConstant::GetVolumeMusic(), 0.2f);
	audioMusic->Play();
}

void AudioController::StopMusic() {
	if (!CanPlay(audioMusic) || !isPlay) {
		return;
	}
	isPlay = false;
	audioMusic->Stop(AudioConstant::fadeOutSeconds);
}

static void PlayOnce(AudioPlayer* player) {
	if (CanPlay(player)) {
		player->SetVolume(AudioConstant::GetVolumeSound());
		player->Play();
	}
}

void AudioController::PlayButtonClickSound() {
	PlayOnce(audioClick);
}

void AudioController::PlayNightSound() {
	PlayOnce(audioNight);
}
