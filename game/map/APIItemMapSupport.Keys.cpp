#include "engine/values/Format.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/APILevelSupport.h"
#include "game/data/AssetBundleGamePlay.h"
#include "game/data/DataManager.h"
#include "game/data/DataRestaurant.h"
#include "game/data/GameUtils.ForceData.h"
#include "game/data/GameUtils.Restaurants.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/PlayedLevel.h"
#include "game/level/GameplayDataManager.h"

using Gameplay::GameplayDataManager;

// --- which levels have keys ---

const Gameplay::GameplayDataRow* APIItemMapSupport::GetGamePlayDataRow(int idRest, int level, int tier) {
	// The first question also forgets a download that can't be read. Then the levels that came with the game count.
	if (!AssetBundleGamePlay::CheckHasBundleGamePlay(idRest) && !HasLocalResource(idRest)) {
		return nullptr;
	}
	try {
		return GameplayDataManager::Instance()->GetGameplayData(idRest, level, tier);
	} catch (const std::exception& error) {
		Log::Error(Format("Can't tell whether level {0} of restaurant {1} has a key: {2}", level, idRest, error.what()));
		return nullptr;
	}
}

bool APIItemMapSupport::CheckLevelHasKey(int idRest, int level, int tier) {
	const Gameplay::GameplayDataRow* row = GetGamePlayDataRow(idRest, level, tier);
	return row && row->IsKey();
}

std::optional<LevelConfigure> APIItemMapSupport::GetMinLevelHasKey(int idRest, int levelFindTo) {
	for (int level = 1; level <= levelFindTo; level++) {
		for (int tier = GetMaxStageRestaurant(idRest); tier > DataManager::Instance()->GetLevelStage(idRest, level); tier--) {
			if (CheckLevelHasKey(idRest, level, tier)) {
				return LevelConfigure(idRest, level, tier);
			}
		}
	}
	return {};
}

// --- gates ---

// As long as this holds, the list ends after as many levels as the last gate takes keys. The others appear with the last key.
bool APIItemMapSupport::IsInPreviousLastState(int rest_id) {
	const ItemMapConfigure* row = FindItemMapConfigure(rest_id);
	if (!row || row->unlock_data.size() < 2) {
		return false;
	}
	const LevelStage& last = row->unlock_data.back();
	int before = int(row->unlock_data.size()) - 2;
	int keys = GetCurrentKeyRest(rest_id);
	return last.level > last.num_key && keys < last.num_key && keys >= row->unlock_data[before].num_key
		&& APILevelSupport::CheckIsClaimGiftByStage(rest_id, before) && DataManager::Instance()->GetRestaurantLevels(rest_id) <= last.num_key;
}

int APIItemMapSupport::GetLevelShowByKey(int idRest) {
	const ItemMapConfigure* row = FindItemMapConfigure(idRest);
	if (!row || row->unlock_data.empty()) {
		return 0;
	}
	const LevelStage& last = row->unlock_data.back();
	if (IsInPreviousLastState(idRest)) {
		return last.num_key;
	}
	int keys = GetCurrentKeyRest(idRest);
	if (keys == last.num_key && GetKeyClaimGiftUnlockRest(idRest) != 1) {
		return last.level;
	}
	int passed = DataManager::Instance()->GetRestaurantLevels(idRest);
	for (size_t i = 0; i < row->unlock_data.size(); i++) {
		const LevelStage& gate = row->unlock_data[i];
		bool isAhead = passed <= gate.level && keys <= gate.num_key;
		if (isAhead && (keys < gate.num_key || !APILevelSupport::CheckIsClaimGiftByStage(idRest, int(i)))) {
			return gate.level;
		}
	}
	return last.level;
}

APIItemMapSupport::LevelGate APIItemMapSupport::GetGate(int restId) {
	LevelGate gate{.level = GetLevelShowByKey(restId)};
	const int keys = GetNumKeyRequireLevel(gate.level, restId);
	gate.keys = keys == -1 ? GetNumKeyToUnlockRest(restId) : keys;
	gate.isComplete = GetCurrentKeyRest(restId) >= gate.keys;
	gate.isLast = gate.level == GetMaxLevelRestaurant(restId) || IsInPreviousLastState(restId) || CheckEnoughKeyToUnlockRest(restId);
	return gate;
}

// --- counting keys anew ---

static int CountKeysWon(int idRest) {
	int count = 0;
	for (int level = 1; level <= APIItemMapSupport::GetMaxLevelRestaurant(idRest); level++) {
		for (int tier = std::min(DataManager::Instance()->GetLevelStage(idRest, level), APIItemMapSupport::GetMaxStageRestaurant(idRest)); tier > 0; tier--) {
			count += APIItemMapSupport::CheckLevelHasKey(idRest, level, tier) ? 1 : 0;
		}
	}
	return count;
}

static bool MayRecount(const ItemMapConfigure& config) {
	if (config.recheck_require_key == 0 || GameUtils::GetDataRest(config.id_map)->GetInt("ck_key") == 1) {
		return false;
	}
	if (config.id_map == 1) {
		return true;
	}
	return AssetBundleGamePlay::CheckHasBundleGamePlay(config.id_map)
		&& (config.recheck_bundle_require == -1 || AssetBundleGamePlay::GetAssetBundleGPVersion(config.id_map) >= config.recheck_bundle_require);
}

void APIItemMapSupport::RecheckKeyForRest(const ItemMapConfigure& config) {
	// Without its levels the count would be 0, and the keys lost.
	if (!MayRecount(config) || !GetGamePlayDataRow(config.id_map, 1, 1)) {
		return;
	}
	auto restaurant = GameUtils::GetDataRest(config.id_map);
	restaurant->SetTotalKeys(CountKeysWon(config.id_map) + restaurant->GetGiftKeys());
	restaurant->SetInt("ck_key", 1);
	if (config.id_map == PlayedLevel::CurrentRestaurant) {
		GameUtils::onForceKeysAdded.Raise();
	}
}

void APIItemMapSupport::RecheckAllRestKey() {
	for (size_t i = 0; i + 1 < ListItemMap.size(); i++) {
		if (!GameUtils::IsRestaurantUnLocked(ListItemMap[i + 1].id_map)) {
			RecheckKeyForRest(ListItemMap[i]);
		}
	}
}

void APIItemMapSupport::FixDataKeyAndStage(int idRest) {
	int won = CountKeysWon(idRest);
	if (GetCurrentKeyRest(idRest) < won) {
		DataManager::Instance()->SetRestaurantKeys(idRest, won);
	}
}
