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
