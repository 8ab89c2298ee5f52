#pragma once

#include "game/foundation/SingletonPersistent.h"

#include <cstdint>
#include <map>
#include <string>

// Reports how long scenes take to load. Whoever loads one starts a recording, and stops it when the scene is ready.
class GamePerformanceManager : public SingletonPersistent<GamePerformanceManager> {
	COMPONENT(GamePerformanceManager, SingletonPersistent<GamePerformanceManager>)
public:
	// Start a recording, which gets a number, and stop it. Without a manager they do nothing.
	static int64_t TrackLoadingSceneByName(const std::string& sceneName);
	static void StopTrackLoadingScene(int64_t handle);

private:
	struct Recording {
		std::string scene;
		double start = 0;
	};
	std::map<int64_t, Recording> recordings;
	int64_t lastHandle = 0;

	// --- nothing calls these yet ---
public:
	// Starts a recording of the scene with that index: 0 for the downloads, 1 for the map, 2 for a level.
	static int64_t TrackLoadingScene(int sceneIndex);
	// Starts a recording of a new player's first level.
	static int64_t TrackLoadingFirstRun();
};
