#pragma once

#include "engine/core/OfRun.h"
#include "engine/core/Ref.h"

#include <map>
#include <string>

class AudioClip;

// The sounds that are loaded, by the names of their clips. AssetBundleLoader fills the lists, the audio manager plays them.
struct AudioClips {
	static inline OfRun<std::map<std::string, Ref<AudioClip>>> list_clip_basic;     // for the whole game
	static inline OfRun<std::map<std::string, Ref<AudioClip>>> list_clip_game_play; // of one restaurant; they are looked for first
	static inline OfRun<int> Cache_RestID; // that restaurant
};
