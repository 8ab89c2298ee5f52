#include "game/results/screens/LevelGoalController.h"

#include "game/analytics/GameAnalyticManager.h"
#include "game/data/AssetBundleLoader.h"
#include "game/data/AssetBundleSupport.h"
#include "game/economy/HeartController.h"
#include "game/economy/UITopbarManager.h"
#include "game/economy/screens/UsingPrePlayBoost.h"
#include "game/kitchen/RestaurantController.h"
#include "game/kitchen/RestaurantUpgradeManager.h"
#include "game/level/APIManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/map/APILevelSupport.h"
#include "game/map/screens/UISelectLevel.h"
#include "game/start/screens/LoadingController.h"
#include "game/tools/CheatRestaurantManager.h"
#include "game/tour/WorldTourManager.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/sound/AudioConstant.h"
#include "game/ui/sound/AudioManager.h"

#include <algorithm>

using Gameplay::GameplayManager;

// From the popup into the level.

void LevelGoalController::OnClickBtnPlay() {
	CheatRestaurantManager::isPlayCheat = false;
	if (openByGameLose) {
		GameAnalyticManager::SetBoostChangeLocation(CURRENCY_CHANGE_LOCATION::RETRY_SCREEN);
		HeartController::IsHasHeartOrInfinityHeart({this, &LevelGoalController::Retry}, [] { PopupManager::OpenPopupWindows(UIConstants::UIBuyHeart); });
	} else if (!isReadBundleSound) {
		isReadBundleSound = true;
		PlayFromMap();
	}
}

void LevelGoalController::PlayFromMap() {
	int restaurant = GameplayManager::CurrentRestaurant;
	GameAnalyticManager::SetBoostChangeLocation(CURRENCY_CHANGE_LOCATION::LEVEL_SCREEN);
	AudioManager::StopAllMusic();
	AudioManager::PlayMusicNormal(TypeAudio::Sound_Click_Play);
	GameplayManager::LastPlayRestaurant = restaurant;
	UISelectLevel::isMapChangeLevleRecoment = false;
	// Better a silent level than a button that does nothing.
	Action<> enter(this, &LevelGoalController::EnterLevel);
	AssetBundleLoader::Instance()->LoadAudioBundleGamePlay(restaurant, enter, enter);
}

static void StartLoadedLevel(bool isVeryFirst) {
	if (isVeryFirst) {
		GameplayManager::Instance()->OnStartGameplay(true);
		return;
	}
	PopupManager::OpenPopupWindows(UIConstants::UIGoal, {.onHideCallBack = [] { GameplayManager::Instance()->OnStartGameplay(false); }});
}

// From here on nothing may need the popup: it goes with the map.
void LevelGoalController::EnterLevel() {
	int restaurant = GameplayManager::CurrentRestaurant;
	HandOverBoosters();
	AnalyticDatas report = GetReport();
	report["level_db"] = GameAnalyticManager::GetLevelDB();
	report["level"] = GameAnalyticManager::GetLevelParamFormat();
	UITopbarManager::HideTopbarMap();
	if (levelReplay == -1) {
		APILevelSupport::levelReplayPlayStarAnim = -1;
	} else {
		APILevelSupport::SetLevelReplay(levelReplay);
	}
	bool isVeryFirst = restaurant == 1 && levelId == 1 && tier == 1 && APILevelSupport::IsFirstTimePlay();
	auto load = [restaurant, level = levelId, stage = tier, isVeryFirst] {
		AssetBundleSupport::ReloadAllDataAfterDownloadInBG();
		LoadRestaurantManager::Instance()->LoadGameplay(restaurant, level, stage, {}, [isVeryFirst] {
			LoadingController::Instance()->AllowActiveScene([isVeryFirst] { StartLoadedLevel(isVeryFirst); });
			AudioConstant::SetLocation(LocationAudio::GamePlay);
			AssetBundleSupport::ClearCacheBundle();
		}, false, true, nullptr, true);
	};
	PopupManager::ClearAllPopWindows();
	PopupManager::CreatLoadingGamePlay(load);
	AssetBundleLoader::Instance()->RemoveCacheMap(-1);
	GameAnalyticManager::TrackEvent("MapClickPlayLevelNew", report);
	int current = GameplayManager::CurrentLevel;
	constexpr int reported[] = {1, 2, 3, 4, 5, 10, 15, 20};
	if ((restaurant == 1 || restaurant == 4) && std::ranges::find(reported, current) != std::end(reported)) {
		GameAnalyticManager::TrackEvent("Rest" + std::to_string(restaurant) + "_Level" + std::to_string(current) + "_Open",
			{{"level", GameAnalyticManager::GetLevelFormat(restaurant, GameplayManager::CurrentClass, current)}});
	}
	WorldTourManager::ResetVariables();
}

void LevelGoalController::Retry() {
	Gameplay::RestaurantController::Instance()->UpdateTimescalesDurationsFrom_BoostTime(true);
	Gameplay::RestaurantUpgradeManager::Instance()->CheckAndUpgrade(GameplayManager::CurrentRestaurant);
	HandOverBoosters();
	GameAnalyticManager::TrackEvent("BTN_RETRY_GAMELOSE_NEW", GetReport());
	Gameplay::APIManager::Instance()->StopSound(TypeAudio::Game_Lose);
	Tween::DelayedCall(0.1f, [] {
		GameplayManager::Instance()->OnSetupLevel(true, false);
		PopupManager::OpenPopupWindows(UIConstants::UIGoal, {.onHideCallBack = [] { GameplayManager::Instance()->OnStartGameplay(true); }});
	});
	Base::OnClickBtnClose();
}

// --- boosters ---

std::array<UsingPrePlayBoost*, 5> LevelGoalController::GetBoosters() const {
	return {boostNoBurn, boostDoubCoin, boostTime, boostCombo, boostHappyHand};
}

UsingPrePlayBoost* LevelGoalController::FindBooster(BOOST_TYPE type) const {
	auto boosters = GetBoosters();
	auto found = std::ranges::find_if(boosters, [type](UsingPrePlayBoost* booster) { return booster && booster->_boostType == type; });
	return found == boosters.end() ? nullptr : *found;
}

void LevelGoalController::HandOverBoosters() {
	Ref<GameplayManager> level = GameplayManager::Instance();
	bool isAnyUsed = false;
	for (UsingPrePlayBoost* booster : GetBoosters()) {
		if (!booster) {
			continue;
		}
		if (booster->isUseBoost) {
			level->SetBoostFromMap(booster->_boostType);
		}
		if (booster->isUseBoostUnlimit) {
			level->SetBoostLimitTime(booster->_boostType);
		}
		isAnyUsed |= booster->IsUsingBoost();
	}
	if (isAnyUsed) {
		APILevelSupport::ResetCountUseBoost();
	} else {
		APILevelSupport::CountNotUseBoost();
	}
}

AnalyticDatas LevelGoalController::GetReport() const {
	AnalyticDatas report;
	report["current_lvl"] = GameAnalyticManager::GetLevelFormat(GameplayManager::CurrentRestaurant, tier, levelId);
	const char* const names[] = {"teflon", "money_maker", "flash_fry", "combo", "happy_hand"};
	auto boosters = GetBoosters();
	for (size_t i = 0; i < boosters.size(); i++) {
		report[names[i]] = boosters[i] && boosters[i]->IsUsingBoost() ? 1 : 0;
	}
	return report;
}
