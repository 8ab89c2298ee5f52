#include "game/results/screens/LevelGoalController.h"

#include "game/analytics/GameAnalyticManager.h"
#include "game/data/AssetBundleLoader.h"
#include "game/economy/HeartController.h"
#include "game/economy/screens/UsingPrePlayBoost.h"
#include "game/level/GameplayManager.h"
#include "game/map/screens/UISelectLevel.h"
#include "game/results/screens/LevelEntrance.h"
#include "game/tools/CheatRestaurantManager.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/sound/AudioManager.h"

using Gameplay::GameplayManager;

// The Play button, and what is taken along.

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
	GameAnalyticManager::SetBoostChangeLocation(CURRENCY_CHANGE_LOCATION::LEVEL_SCREEN);
	AudioManager::StopAllMusic();
	AudioManager::PlayMusicNormal(TypeAudio::Sound_Click_Play);
	GameplayManager::LastPlayRestaurant = restaurant;
	UISelectLevel::isMapChangeLevleRecoment = false;
	// Better a silent level than a button that does nothing.
	Action<> enter(this, [this] { GetEntrance().EnterFromMap(); });
	AssetBundleLoader::Instance()->LoadAudioBundleGamePlay(restaurant, enter, enter);
}

void LevelGoalController::Retry() {
	GetEntrance().Retry();
	Base::OnClickBtnClose();
}

LevelEntrance LevelGoalController::GetEntrance() const {
	LevelEntrance entrance{.restaurant = restaurant, .level = levelId, .stage = tier,
		.kind = levelReplay == -1 ? LevelKind::Map : LevelKind::Replay, .replay = levelReplay};
	for (UsingPrePlayBoost* booster : GetBoosters()) {
		entrance.boosters.push_back({booster->_boostType, booster->isUseBoost, booster->isUseBoostUnlimit});
	}
	return entrance;
}

// Those that the template has.
std::vector<UsingPrePlayBoost*> LevelGoalController::GetBoosters() const {
	std::vector<UsingPrePlayBoost*> boosters = {boostNoBurn.Get(), boostDoubCoin.Get(), boostTime.Get(), boostCombo.Get(), boostHappyHand.Get()};
	std::erase(boosters, nullptr);
	return boosters;
}

UsingPrePlayBoost* LevelGoalController::FindBooster(BOOST_TYPE type) const {
	for (UsingPrePlayBoost* booster : GetBoosters()) {
		if (booster->_boostType == type) {
			return booster;
		}
	}
	return nullptr;
}
