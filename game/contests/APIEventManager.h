#pragma once

// The restaurant event of the week, with its endless levels.
class APIEventManager {
public:
	// The player comes back from one of them: the map opens the event again.
	static void SetUpUIBackMap();
};

namespace EventQM {
	// The competition between players of one restaurant.
	class APIManager {
	public:
		// One is running.
		static bool HasEventModel();
	};
}
