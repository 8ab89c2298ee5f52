#include "game/analytics/GamePerformanceManager.h"

#include "engine/core/Time.h"
#include "engine/device/Device.h"
#include "engine/values/Format.h"
#include "game/data/SceneName.h"

REGISTER(GamePerformanceManager)

int64_t GamePerformanceManager::TrackLoadingSceneByName(const std::string& sceneName) {
	GamePerformanceManager* manager = Instance();
	if (!manager) {
		return 0;
	}
	manager->recordings[++manager->lastHandle] = {sceneName, Time::real};
	return manager->lastHandle;
}

void GamePerformanceManager::StopTrackLoadingScene(int64_t handle) {
	GamePerformanceManager* manager = Instance();
	auto recording = manager ? manager->recordings.extract(handle) : decltype(recordings)::node_type();
	if (recording) {
		const auto& [scene, start] = recording.mapped();
		Device::Note("ReportLoadingTime", Format("{0} {1:F2} s", scene, Time::real - start));
	}
}

// --- nothing calls these yet ---

int64_t GamePerformanceManager::TrackLoadingScene(int sceneIndex) {
	constexpr const char* SCENES[] = {SceneName::SCENE_DOWNLOAD_DATA, SceneName::SCENE_MAP, SceneName::SCENE_BLANK};
	return TrackLoadingSceneByName(sceneIndex >= 0 && sceneIndex < int(std::size(SCENES)) ? SCENES[sceneIndex] : "unknown");
}

int64_t GamePerformanceManager::TrackLoadingFirstRun() {
	return TrackLoadingSceneByName(std::string(SceneName::SCENE_BLANK) + " (first run)");
}
