#pragma once

#include "engine/core/Action.h"
#include "game/contests/WeeklyEventModels.h"
#include "game/foundation/OfPlayer.h"

#include <map>
#include <memory>

// The weekly event: levels that never end, in three restaurants, and three boards for each of them. This is what the game
// knows of it, and what it tells the server.
//
// Most callbacks don't follow when the server refuses: nothing may wait for them for good. What a callback is given lasts only
// as long as the call.
class APIEventManager {
public:
	// --- the event ---
	static inline std::shared_ptr<ModelEvent> eventModel; // null: there is none, or nobody knows yet
	static int GetEventId() { return eventModel ? eventModel->id : 0; }
	// How the player stands, by restaurant: {"1", ...}.
	static inline OfPlayer<std::map<std::string, ModelEventScoreMe>> dicScoreMe;
	static inline OfPlayer<bool> isStandingKnown; // who hasn't played has none
	// Asks for both. onLoaded follows once both are there.
	static void GetEventData(bool isShowLoading = false, Action<> onLoaded = {}, Action<> onloadFail = {});
	static void GetRankMe(Action<> onFinish = {});
	// Seconds; 0 when there is none, or it is over.
	static int GetTimeRemainingEvent();
	// Its final board was shown.
	static bool IsShowEndEvent(int event_id);
	static void SetKeyShowEndEvent(int event_id);
	// The event's window has explained itself.
	static bool HasTut();
	static void SetKeyTutorial();
	// Tells from which level on there is the event.
	static void ShowPopupPlayToUnLock(Action<> chooseOkCallBack);

	// --- on the way through a level ---
	static inline OfPlayer<bool> isPlayEvent;    // one was begun: the map opens the event again
	static inline OfPlayer<bool> isBackMap;      // the player has left it by the pause menu
	static inline float timeStartPlay = 0; // real seconds from the app's start to that of the level being played
	static void SetUpUIBackMap() { isBackMap = true; }

	// --- scores ---
	// Sends one. When the server can't be reached it waits on this device and is sent again.
	static void HighScoreSend(ModelScoreEvent model);
	// Sends some that have waited: a JSON list.
	static void HighScoreSendMulti(const std::string& scores);
	// Numbers the scores of an event.
	static void CountSession();
	static void ResetSession();
	// The player's best score in a restaurant: here since the start, or there as well.
	static int GetLocalCacheBestScore(int restId);
	static int GetBestScore(int restId);
	static void CacheLocalBestScore(int restId, int score);

	// --- once a day the event's level suggests upgrades ---
	// On a new day, that begins anew.
	static void CheckLastTimeEvent();
	static void DeleteKeyTimeEvent();
	// 1: it was suggested in this restaurant.
	static int GetKeyRequireUpgrade(int restId);
	static void SetKeyRequireUpgrade(int restId);
	static void ResetKeyRequireUpgrade();

	// --- boards and gifts; DataLeaderEvent knows which board is which ---
	static inline std::vector<ModelRewardEvent> listEventReward; // as loaded last, for one board of one restaurant
	// onLoadedCallBack follows in any case, without rows when that failed.
	static void GetRewardEvent(int rank_type, int restId, Action<> onloaded = {}, Action<> onFail = {},
		Action<const std::vector<ModelRewardEvent>&> onLoadedCallBack = {});
	// One of the two follows. A board on which nobody stands yet has loaded.
	using OnBoard = Action<const std::vector<DataItemEvent>&>;
	static void GetHighScoreGlobal(int restId, int page, OnBoard onLoaded, Action<> onFail = {});
	static void GetHighScoreTotalGlobal(int restId, int page, OnBoard onLoaded, Action<> onFail = {});
	static void GetHighScoreTeam(int restId, int page, OnBoard onLoaded, Action<> onFail = {});

private:
	static inline OfPlayer<int> endedEvent; // what it left behind was cleared
};
