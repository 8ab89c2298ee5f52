#pragma once

#include "game/foundation/SingletonPersistent.h"

// Plays the game's music and sounds by the names of their clips. Before the manager exists, the static ones do nothing.
class AudioManager : public SingletonPersistent<AudioManager> {
	COMPONENT(AudioManager, SingletonPersistent<AudioManager>)
public:
	static void PlaySoundBtn();
	static void PlaySoundOpenPopup();
	static void PlaySoundClosePopup();
};
