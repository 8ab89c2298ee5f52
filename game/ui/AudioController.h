#pragma once

#include "engine/core/Component.h"

class AudioPlayer;

// The splash's own small music player, for the time before the audio manager exists.
class AudioController : public Component {
public:
	// The one of the present scene; null when it has none.
	static AudioController* Instance();

	virtual void PlayMusic();
	virtual void StopMusic();
	virtual void PlayButtonClickSound();

private:
	Ref<AudioPlayer> audioMusic;
	Ref<AudioPlayer> audioClick;
	bool isPlay = false;

	COMPONENT(AudioController, Component, audioMusic, audioClick)
};
