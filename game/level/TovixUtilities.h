#pragma once

namespace Gameplay {
	// Small helpers of the level.
	class TovixUtilities {
	public:
		// A level is on the screen.
		static bool IsInGameplay();
	};
}
