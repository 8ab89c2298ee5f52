#include "game/tour/WorldTourHeartController.h"
#include "game/tour/WorldTourManager.h"
#include "game/tour/WorldTourUserDataManager.h"

void WorldTourHeartController::SubHeart() {}
void WorldTourHeartController::AddTimeSecondsInfinity(int) {}
void WorldTourHeartController::SetTimeInfinity(int) {}
int WorldTourHeartController::MaxHeart() { return 5; }
void WorldTourHeartController::IsHasHeartOrInfinityHeart(Action<> ifTrue, Action<>) { ifTrue(); }
void WorldTourUserDataManager::DoSyncAfterSeconds() {}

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
