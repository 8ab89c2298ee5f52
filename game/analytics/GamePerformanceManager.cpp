#include "game/analytics/GamePerformanceManager.h"

#include "engine/core/Time.h"
#include "engine/device/Device.h"
#include "engine/values/Format.h"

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
