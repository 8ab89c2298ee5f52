#include "game/tour/WorldTourHeartController.h"
#include "game/tour/WorldTourManager.h"

void WorldTourHeartController::SubHeart() {}
void WorldTourHeartController::AddTimeSecondsInfinity(int) {}
void WorldTourHeartController::SetTimeInfinity(int) {}

bool WorldTourManager::IsUseNewLiveSystem() {
	return false;
}

void WorldTourManager::TrackingLevelStart() {}

std::string WorldTourManager::GetLevelTrackingFormat() {
	return {};
}

void WorldTourManager::OnGameWin() {}
void WorldTourManager::FetchEvent(Action<std::shared_ptr<WorldTourData>>) {}
void WorldTourManager::CheckPushNoti() {}
