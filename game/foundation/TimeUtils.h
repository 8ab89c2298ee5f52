#pragma once

#include "engine/core/Action.h"
#include "engine/values/DateTime.h"

#include <string>

// The clocks by which features measure time. Each feature keeps to its own; they aren't interchangeable:
// - GetStableServerTime: events, offers that the server announces, teams, chat, inbox, tours, doubled coins. The server's time, whatever the
//   device's clock says.
// - GetAntiCheatTime: deliveries of restaurant upgrades. Follows the device's clock.
// - GetTimeAnticheatV3: unlimited boosters. Local time that doesn't follow changes of the device's clock.
// - Clock::Now: everything else, also the shop's own offers. The player may set it back: each feature sees to it that nothing lasts for years
//   then (HeartTimes, OfferTimes).
namespace TimeUtils {
	// Takes the server's time, which comes with each login.
	void SyncServerTime(DateTime time);
	// The server's present time in UTC. Before the first login it is the device's.
	DateTime GetStableServerTime();
	// Whether there was a login since the game started.
	bool GetUseServerTime();

	DateTime GetAntiCheatTime();
	DateTime GetTimeAnticheatV3();

	// --- nothing calls these yet ---
	// The server's present time as local time. Before the first login it is the device's.
	DateTime GetStableLocalTime();
	// Whether there was a login since the game started.
	bool CanUseServerOrAntiCheatTime();
	// The server's time at the last login, as local time.
	DateTime GetServerTimeToLocal();
	void SetServerTimeToLocal(DateTime time);
	// Always the earliest moment there is.
	DateTime GetAntiCheatTimeV2();
	// When the device was started, in seconds. No device here tells it: the listener is never called.
	void GetSystemBootTime(Action<std::string> onCompleted = {});
	// Takes an answer to that. Only looks at it: raises an Error when the text is no number.
	void CallBackGetTimeStatic(const std::string& seconds);
	// Keep an answer; give the one that was kept, 0 without any. The second raises an Error when it is no number.
	void SetCurrentBootTime(const std::string& seconds);
	int64_t GetLastBootTime();
	// Forgets the server's time, for tests.
	void Forget();
}
