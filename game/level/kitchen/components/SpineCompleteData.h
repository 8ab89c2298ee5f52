#pragma once

#include "game/foundation/SmallRecords.h"

namespace Gameplay {
	// Animations that count as over after this many seconds of their own time.
	struct SpineCompleteData {
		std::vector<QuillBarrow::StringFloat> times;
		RECORD(times)
	};
}
