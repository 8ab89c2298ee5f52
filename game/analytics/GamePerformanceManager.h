#pragma once

#include "game/foundation/SingletonPersistent.h"

#include <cstdint>
#include <string>

// Reports how long scenes take to load. Whoever loads one starts a recording, and stops it when the scene is ready.
class GamePerformanceManager : public SingletonPersistent<GamePerformanceManager> {
	COMPONENT(GamePerformanceManager, SingletonPersistent<GamePerformanceManager>)
public:
	int64_t TrackLoadingSceneByName(const std::string& sceneName);
	void StopTrackLoadingScene(int64_t handle);
};
