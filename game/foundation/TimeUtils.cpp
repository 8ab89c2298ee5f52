#include "game/foundation/TimeUtils.h"

#include "engine/core/OfRun.h"
#include "engine/storage/Preferences.h"
#include "engine/values/Clock.h"
#include "engine/values/Format.h"

#include <cmath>

namespace {
	struct ServerClock {
		bool isSynced = false;
		double syncedAt = 0; // in real seconds since the start
		DateTime time;
		DateTime localTime = Clock::Now();
	};

	ServerClock& Server() {
		static OfRun<std::optional<ServerClock>> server;
		return server ? *server : server.emplace();
	}

	DateTime AddElapsed(DateTime time) {
		return time.AddSeconds(Clock::RealSeconds() - Server().syncedAt);
	}
}

void TimeUtils::SyncServerTime(DateTime time) {
	DateTime utc = time.Kind() == TimeKind::Local ? time.ToUtc() : time.WithKind(TimeKind::Utc);
	Server() = {true, Clock::RealSeconds(), utc, utc.ToLocal()};
	Preferences::SetString("server_time", time.ToText());
}

DateTime TimeUtils::GetStableServerTime() {
	return Server().isSynced ? AddElapsed(Server().time) : Clock::UtcNow();
}

bool TimeUtils::GetUseServerTime() {
	return Server().isSynced;
}

DateTime TimeUtils::GetAntiCheatTime() {
	return Clock::Now();
}

DateTime TimeUtils::GetTimeAnticheatV3() {
	return Clock::SteadyNow();
}

// --- nothing calls these yet ---

DateTime TimeUtils::GetStableLocalTime() {
	return Server().isSynced ? AddElapsed(Server().localTime) : Clock::Now();
}

bool TimeUtils::CanUseServerOrAntiCheatTime() {
	return Server().isSynced;
}

DateTime TimeUtils::GetServerTimeToLocal() {
	return Server().localTime;
}

void TimeUtils::SetServerTimeToLocal(DateTime time) {
	Server().localTime = time;
}

DateTime TimeUtils::GetAntiCheatTimeV2() {
	return {};
}

void TimeUtils::GetSystemBootTime(Action<std::string>) {}

void TimeUtils::SetCurrentBootTime(const std::string& seconds) {
	Preferences::SetString("system_boot_time", seconds);
}

static int64_t ReadSeconds(const std::string& text) {
	std::optional<double> seconds = ParseDouble(text);
	if (!seconds || !(std::abs(*seconds) < 9e18)) {
		throw Error("\"" + text + "\" is no number of seconds");
	}
	return int64_t(*seconds);
}

void TimeUtils::CallBackGetTimeStatic(const std::string& seconds) {
	ReadSeconds(seconds); // only to raise the error: no clock of the game counts from the device's start
}

int64_t TimeUtils::GetLastBootTime() {
	std::string seconds = Preferences::GetString("system_boot_time");
	return seconds.empty() ? 0 : ReadSeconds(seconds);
}

void TimeUtils::Forget() {
	Server() = {};
}
