#pragma once

#include "game/foundation/SingletonPersistent.h"

#include <map>
#include <string>
#include <vector>

// Plays the game's music and sounds by the names of their clips. Before the manager exists, the static ones do nothing.
class AudioManager : public SingletonPersistent<AudioManager> {
	COMPONENT(AudioManager, SingletonPersistent<AudioManager>)
public:
	static void PlaySoundBtn();
	static void PlaySoundOpenPopup();
	static void PlaySoundClosePopup();

	// Takes the lists of the clips that loop, that are music, and that play on while the game is paused.
	static void GetPathAudioFromJson(const std::map<std::string, std::vector<std::string>>& data);
};
