#include "game/analytics/GameAnalyticManager.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/TableGlobal.h"
#include "game/level/GameplayManager.h"
#include "game/tour/DataWorldTour.h"
#include "game/tour/DataWorldTourProgress.h"
#include "game/tour/WorldTourData.h"
#include "game/tour/WorldTourManager.h"

#include <algorithm>

static constexpr int LEVELS = 3;
static constexpr int STAGES = 3;

static DataWorldTourProgress* GetProgress() {
	return DataManager::Get<DataWorldTourProgress>();
}

int WorldTourManager::GetTotalStars() {
	return GetProgress()->GetTotalStars();
}

bool WorldTourManager::HasStarsForAllGifts() {
	return listWorldTourRewardData && !listWorldTourRewardData->empty() && GetTotalStars() >= listWorldTourRewardData->back().star;
}

// --- restaurants and levels ---

int WorldTourManager::FindIndexRest(int rest_id) {
	if (!worldTourData) {
		return -1;
	}
	auto found = std::ranges::find(worldTourData->rest_data, rest_id, &WorldTourResData::rest_id);
	return found == worldTourData->rest_data.end() ? -1 : int(found - worldTourData->rest_data.begin()) + 1;
}

WorldTourManager::Level WorldTourManager::FindRecommendLevel2(int rest_id) {
	auto* won = DataManager::Get<DataWorldTour>();
	Level least{1, won->GetLevelStage(rest_id, 1)};
	for (int lvl = 2; lvl <= LEVELS; lvl++) {
		if (int stage = won->GetLevelStage(rest_id, lvl); stage < least.tier) {
			least = {lvl, stage};
		}
	}
	return {least.lvl, least.tier == STAGES ? -1 : least.tier};
}

bool WorldTourResData::HasAllKeys() const {
	return GameUtils::IsRestaurantUnLocked(rest_id)
		&& DataManager::Instance()->GetRestaurantKeys(rest_id) >= APIItemMapSupport::GetKeyRequireToUnlockRest(rest_id);
}

bool WorldTourResData::IsOpen() const {
	constexpr int FIRST = 1;
	return rest_id == FIRST || (HasAllKeys() && WorldTourManager::GetTotalStars() >= require_star);
}

WorldTourManager::NewestRest WorldTourManager::GetNewestRestCanPlay() {
	NewestRest newest;
	if (!worldTourData) {
		return newest;
	}
	for (auto restaurant = worldTourData->rest_data.rbegin(); restaurant != worldTourData->rest_data.rend(); ++restaurant) {
		if (!restaurant->IsOpen()) {
			continue;
		}
		if (newest.max_rest_need_unlock == -1) {
			newest.max_rest_need_unlock = restaurant->rest_id;
		}
		const Level level = FindRecommendLevel2(restaurant->rest_id);
		if (level.tier != -1 && APIItemMapSupport::RestCanPlayNow(restaurant->rest_id)) {
			newest.rest_id = restaurant->rest_id;
			newest.lvl = level.lvl;
			newest.tier = level.tier;
			break;
		}
	}
	return newest;
}

// --- a level was won ---

void WorldTourManager::OnGameWin() {
	if (!isPlaying) {
		return;
	}
	auto* won = DataManager::Get<DataWorldTour>();
	if (int stage = won->GetLevelStage(currentRest, worldTourLvl); stage < STAGES) {
		won->SetLevelStage(currentRest, worldTourLvl, stage + 1);
		GetProgress()->SetTotalStars(GetTotalStars() + 1);
	}
	playAnimCollectStar = true;
}

// --- rewards ---

WorldTourManager::NextReward WorldTourManager::FindRewardData() {
	if (!listWorldTourRewardData) {
		return {};
	}
	for (int i = 0; i < int(listWorldTourRewardData->size()); i++) {
		const WorldTourRewardData& data = (*listWorldTourRewardData)[i];
		if (data.star != 0 && data.star <= GetTotalStars() && !IsClaimIndex(i)) {
			return {&data, std::max(i - 1, 0), i};
		}
	}
	return {};
}

int WorldTourManager::FindProgressIndex() {
	if (!listWorldTourRewardData) {
		return 0;
	}
	for (int i = int(listWorldTourRewardData->size()) - 1; i > 0; i--) {
		if ((*listWorldTourRewardData)[i].star <= GetTotalStars() && IsClaimIndex(i)) {
			return i;
		}
	}
	return 0;
}

bool WorldTourManager::IsClaimIndex(int idx) {
	return GetProgress()->GetInt("claim_idx") >= idx;
}

void WorldTourManager::SetClaimIndex(int idx) {
	GetProgress()->SetInt("claim_idx", idx);
}

// --- analytics ---

std::string WorldTourManager::GetLevelTrackingFormat() {
	return GameAnalyticManager::GetLevelFormat(currentRest, currentTier, worldTourLvl);
}

void WorldTourManager::TrackingLevelStart() {
	using Gameplay::GameplayManager;
	const int rest = GameplayManager::CurrentRestaurant;
	const int level = GameplayManager::CurrentLevel;
	const int tier = GameplayManager::CurrentClass;
	const Gameplay::GameplayDataRow* row = APIItemMapSupport::GetGamePlayDataRow(rest, level, tier);
	auto isUsing = [](BOOST_TYPE type) { return GameplayManager::Instance()->IsUsingBoost(type) ? 1 : 0; };
	GameAnalyticManager::TrackEvent("WorldTour_GamePlayStart", {
		{"current_lvl", GameAnalyticManager::GetLevelFormat(rest, tier, level)},
		{worldtour_lvl, GetLevelTrackingFormat()},
		{"teflon", isUsing(BOOST_TYPE::TEFLON)},
		{"money_maker", isUsing(BOOST_TYPE::MONEY_MAKER)},
		{"flash_fry", isUsing(BOOST_TYPE::FLASH_FRY)},
		{"rest_coin", DataManager::Instance()->GetRestaurantCoins(currentRest)},
		{"target_value ", row ? row->winScore : 0}, // the blank belongs to the name
		{"target_type", row ? row->isFinish : 0},
	});
}

// --- nothing calls these yet ---

WorldTourManager::Level WorldTourManager::FindRecommendLevel(int rest_id) {
	for (int lvl = 1; lvl <= LEVELS; lvl++) {
		if (int stage = DataManager::Get<DataWorldTour>()->GetLevelStage(rest_id, lvl); stage < STAGES) {
			return {lvl, stage + 1};
		}
	}
	return {};
}

bool WorldTourManager::CanPlayThisLevel(int, int) {
	return false;
}
