#pragma once

namespace Gameplay {
	// Seconds of game time without those for which the level was held. For moments that a pause must put off.
	double GetLevelTime();
}
