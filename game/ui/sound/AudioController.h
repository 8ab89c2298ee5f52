#pragma once

#include "game/foundation/ToolsSingleton.h"

class AudioPlayer;

// A small music player of its own for the time before the audio manager exists. The splash brings it and starts its
// music, which goes on until the download screen has done its work.
class AudioController : public Nim::Tools::Singleton<AudioController> {
public:
	virtual void PlayMusic();
	virtual void StopMusic();
	virtual void PlayButtonClickSound();
	// While the street wakes up, before there is music.
	void PlayNightSound();

private:
	Ref<AudioPlayer> audioMusic;
	Ref<AudioPlayer> audioClick;
	Ref<AudioPlayer> audioNight;
	bool isPlay = false;

	COMPONENT(AudioController, Nim::Tools::Singleton<AudioController>, audioMusic, audioClick, audioNight)
};
