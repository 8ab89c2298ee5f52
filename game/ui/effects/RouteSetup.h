#pragma once

#include "engine/values/Ease.h"
#include "engine/values/Vector.h"
#include "game/data/GameRewardItem.h"

#include <optional>

namespace Nim::Tools {
	// A change of size on the way: the same on all sides.
	struct ScaleSetup {
		float value = 1; // in scaleTarget, 0 stands for the size at the flight's begin
		float duration = 0; // seconds
		float delay = 0; // no flight heeds it yet
		EaseFunction easeType = Ease::Linear;
	};

	// Where a reward's flight begins and ends.
	struct RouteSetup {
		Vector2 origin;
		Vector2 target; // 0,0: where the route itself ends
		std::optional<ScaleSetup> scaleOrigin;
		std::optional<ScaleSetup> scaleTarget;
		REWARD_TYPE typeTarget = REWARD_TYPE::NONE;

		// A flight that begins there, with the icon at this part of its size.
		static RouteSetup From(Vector2 place, float size) { return {.origin = place, .scaleOrigin = ScaleSetup{.value = size}}; }
	};
}
