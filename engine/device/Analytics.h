#pragma once

#include "engine/core/Action.h"
#include "engine/storage/Json.h"
#include "engine/values/OrderedMap.h"

#include <string>
#include <vector>

// One event as it was sent.
struct AnalyticsEvent {
	std::string name;
	OrderedMap<std::string, Json> values;
};

// The service that counts what players do and collects reports of crashes, played by a stand-in that sends nothing. It
// keeps the latest events and what is known of the player, and writes both to the log.
namespace Analytics {
	// Looks whether this device can have the service, and calls back later. Device::SetAnswer("StartAnalytics", false) makes
	// it one that can't.
	void Start(Action<bool> onDone);
	void Send(AnalyticsEvent event);
	// Something that is true of the player from now on.
	void SetProperty(const std::string& name, const std::string& value);
	void SetUser(const std::string& id);
	// What a report of a crash says beside where it happened.
	void SetCrashKey(const std::string& name, const std::string& value);
	// What the service calls this installation. Comes later.
	void GetInstanceId(Action<std::string> onDone);

	// --- for tests and scripts ---
	// The latest last; only the last 1000.
	const std::vector<AnalyticsEvent>& GetEvents();
	// Empty when it was never set.
	std::string GetProperty(const std::string& name);
	std::string GetCrashKey(const std::string& name);
	// Forgets all that was sent.
	void Clear();
}
