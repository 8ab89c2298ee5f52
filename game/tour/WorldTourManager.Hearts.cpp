#include "engine/values/Clock.h"
#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/economy/HeartController.h"
#include "game/economy/HeartTimes.h"
#include "game/tour/DataWorldTourProgress.h"
#include "game/tour/WorldTourHeartController.h"
#include "game/tour/WorldTourManager.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"

// Which hearts the tour's levels cost, and the videos that bring some.

bool WorldTourManager::IsUseNewLiveSystem() {
	return GameConfigManager::GetGlobal().world_tour_new_live_system == 1;
}

void WorldTourManager::PlayWithHeart(Action<> play) {
	if (IsUseNewLiveSystem()) {
		WorldTourHeartController::IsHasHeartOrInfinityHeart(play, [] { PopupManager::OpenPopupWindows(UIConstants::UIBuyHeartWorldTour); });
	} else {
		HeartController::PlayWithHeart(play);
	}
}

// --- videos ---

static constexpr const char* WATCHED = "watch_ads_c"; // so many on the day of the last one
static constexpr const char* LAST_WATCHED = "time_watch";

bool WorldTourManager::CanWatchAdsHeart() {
	auto* progress = DataManager::Get<DataWorldTourProgress>();
	if (HeartTimes(progress).Read(LAST_WATCHED).Date() == Clock::Today()) {
		return progress->GetInt(WATCHED) < GameConfigManager::GetGlobal().world_tour_max_watch_ads_per_day;
	}
	if (progress->GetInt(WATCHED) > 0) { // only once: popups ask every second, and each change is pushed to the server
		progress->SetInt(WATCHED, 0);
	}
	return true;
}

void WorldTourManager::OnWatchAdsHeartSuccess() {
	auto* progress = DataManager::Get<DataWorldTourProgress>();
	progress->SetInt(WATCHED, progress->GetInt(WATCHED) + 1);
	HeartTimes(progress).Keep(LAST_WATCHED, Clock::Now());
}
