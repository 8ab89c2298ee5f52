#pragma once

#include "game/analytics/AnalyticDatas.h"
#include "game/foundation/SingletonPersistent.h"

#include <optional>

// The game's one connection to the analytics, crash-report and remote-configuration service.
class FirebaseController : public SingletonPersistent<FirebaseController> {
	COMPONENT(FirebaseController, SingletonPersistent<FirebaseController>)
public:
	void TrackEvent(const std::string& eventName, const AnalyticDatas& datas = {});
	// What the service says; nothing without an answer, or when it doesn't know the key.
	static std::optional<std::string> GetRemoteConfigValue(const std::string& key);
};
