#pragma once

#include "engine/core/Action.h"
#include "game/contests/ModelEvent.h"
#include "game/contests/ScoreDetail.h"

#include <memory>
#include <string>
#include <vector>

// The restaurant event of the week, with its endless levels.
class APIEventManager {
public:
	static inline std::shared_ptr<ModelEvent> eventModel; // null: there is none, or nobody knows yet
	static inline float timeStartPlay = 0;                // real seconds from the app's start to that of the level being played

	// The player comes back from one of them: the map opens the event again.
	static void SetUpUIBackMap();
	// Of the player, on this device or the server.
	static int GetBestScore(int restId);
	// Seconds; 0 when there is none.
	static int GetTimeRemainingEvent();
	// On a new day, what counts for one day begins anew.
	static void CheckLastTimeEvent();
};

namespace EventQM {
	enum class EventCountType : int;

	// The competition between players of one restaurant.
	class APIManager {
	public:
		// The map opens its popup once.
		static inline bool firstTimeLogin = true;
		// Forgets what is known of it, and asks anew.
		static void FetchNewDataEvent();
		// One is running.
		static bool HasEventModel();
		// Calls one of them, at once: the second when one is running in the current restaurant, with what it counts.
		static void CheckHasEventRuning(Action<> dontShowPopup, Action<EventCountType> showPopup);
		// The picture of what it counts.
		static std::string GetNameIconEvent(EventCountType kind);

		// AchievementManager fills in what a won level brought, and has it sent.
		static inline ScoreDetail scoreDetail;
		static inline int lastRestPlay = -1; // the restaurant of that level
		static void ResetLastScore() { scoreDetail = {}; }
		static void SendScore();

		// Each asks the server: which competitions run now, unless that is known, and which ended ones have gifts left.
		static void GetCurrentEvent(Action<> onLoaded = {}, Action<> onloadFail = {}, bool forceSet = false);
		static void GetRewardEndEvent(Action<const std::vector<int>& /*ids*/> onFinish = {});
	};
}
