#pragma once

namespace Gameplay {
	// Keeps the levels of each restaurant, as its content describes them.
	class GameplayDataManager {
	public:
		// They are read again when next asked for.
		static void ClearStuffCache(int restId);
	};
}
