#pragma once

#include "game/analytics/AnalyticDatas.h"
#include "game/foundation/SingletonPersistent.h"

#include <map>
#include <optional>

// The game's one connection to the analytics, crash-report and remote-configuration service.
class FirebaseController : public SingletonPersistent<FirebaseController> {
	COMPONENT(FirebaseController, SingletonPersistent<FirebaseController>)
public:
	// Asks for a fresh remote configuration. Whether it comes or not, the start goes on.
	void FetchDataAsync();
	void TrackEvent(const std::string& eventName, const AnalyticDatas& datas = {});
	// Something that is true of the player from now on. Forgotten while the service isn't ready.
	static void SetUserProperty(const std::string& name, const std::string& value);
	// User properties: the level last played, by how it was played.
	static void SetLastLevelPlayed(int restaurant, int stage, int level);
	static void SetLastLevelPlayedReplay(int restaurant, int stage, int level);
	static void SetLastLevelPlayEventEndLess(int restaurant, int stage, int level);
	static void SetLastLevelPlayedWorldTour(int restaurant, int stage, int level);
	// What the service says; nothing without an answer, or when it doesn't know the key.
	static std::optional<std::string> GetRemoteConfigValue(const std::string& key);
	// All that it has said.
	static inline std::map<std::string, std::string> remoteValues;

protected:
	// Connects with the service; then the start goes on, with or without it.
	void OnStart() override;
};
