#pragma once

#include "game/foundation/SingletonPersistent.h"
#include "game/server/APIResultBase.h"

// Exchanges the player's world tour with the server, apart from the cloud save: fetches it after a login, and pushes it soon
// after each change. What wasn't pushed yet is known by WorldTourUserDataUtils, also after the game was killed.
class WorldTourUserDataManager : public SingletonPersistent<WorldTourUserDataManager> {
	COMPONENT(WorldTourUserDataManager, SingletonPersistent<WorldTourUserDataManager>)
public:
	// Other progress was chosen, and its tour hasn't come yet: the map waits with the tour.
	static bool IsWaitingFetchingData() { return needWaitForFetchingData && !fetchedUserData; }

	void GetUserData(int event_id);
	void DoGetUserData(); // that of the event that runs
	// Push now if there is anything to push, and go on doing so.
	void DoSyncAfterSeconds();
	void StopSyncAfterSeconds();
	void DoSyncData();
	void SendAPIPushData(bool forceAllData);
	void DoRetryPushData();
	static void ResetVari();
	static void ResetWorldTourData(); // forgets it on this device

	static inline bool fetchedUserData = false;
	static inline bool isRetryPushData = false;
	static inline int pushDataRetryTimes = 0;
	static inline bool needWaitForFetchingData = false;
};
