#pragma once

#include "engine/core/Members.h"

#include <optional>
#include <string>
#include <vector>

namespace Gameplay {
	// What an item sounds like.
	struct SoundMasterData {
		struct PlayAnimationSound {
			std::string animName; // empty: any
			std::string soundName;
			float delay = 0;
			RECORD(animName, soundName, delay)
		};

		std::optional<std::string> soundName; // when it is touched; none: like all others, empty: silent
		std::vector<PlayAnimationSound> animationSounds;
		RECORD(soundName, animationSounds)
	};
}
