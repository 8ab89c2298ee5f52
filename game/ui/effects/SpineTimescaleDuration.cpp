/*
 * Keeps the speed of one animation and its playing time in step: each setter settles the speed,
 * and CalcDuration then derives the time from the natural length.
 */
#include "game/ui/effects/SpineTimescaleDuration.h"

#include <algorithm>
#include <limits>

namespace QuillBarrow {
	// A shorter animation would have to run endlessly often in one frame.
	static const float shortestDuration = 0.001f;

	SpineTimescaleDuration::SpineTimescaleDuration(float originalDuration) : originalDuration(originalDuration), duration(originalDuration) {}

	void SpineTimescaleDuration::SetTimescale(float value) {
		timescale = std::max(value, 0.f);
		CalcDuration();
	}

	void SpineTimescaleDuration::SetDuration(float value) {
		// For a natural length of 2, a value of 4 gives speed 0.5, and 0 counts as 0.001, about
		// speed 2000.
		timescale = value < 0 ? 0 : originalDuration / std::max(value, shortestDuration);
		CalcDuration();
	}

	void SpineTimescaleDuration::CalcDuration() {
		duration = timescale > 0 ? originalDuration / timescale : std::numeric_limits<float>::max();
	}
}
