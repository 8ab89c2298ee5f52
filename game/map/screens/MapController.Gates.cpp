#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/APILevelSupport.h"
#include "game/data/DataManager.h"
#include "game/data/DataManagerEvent.h"
#include "game/economy/EffectUtils.Rewards.h"
#include "game/economy/GameUtils.Rewards.h"
#include "game/economy/UIUtils.Rewards.h"
#include "game/level/GameplayManager.h"
#include "game/map/screens/LevelItem.h"
#include "game/map/screens/MapController.h"
#include "game/map/screens/UISelectLevel.h"
#include "game/map/screens/WorldMapUIController.h"

// Keys fly to the gate, and the gate opens.

using Gameplay::GameplayManager;

static constexpr float EFFECT_SECONDS = 2; // until the next step follows

static void SetTouches(bool areBlocked) {
	if (WorldMapUIController* buttons = WorldMapUIController::Instance()) {
		areBlocked ? buttons->ShowPreventTouch() : buttons->HidePreventTouch();
	}
}

// --- the key of the last level ---

Action<> MapController::CanRunFxAddKey(Action<> next) {
	return {this, [this, next] {
		UISelectLevel* levels = UISelectLevel::Instance();
		bool isWon = GameplayManager::PreviousGameplayState == PREVIOUS_GAMEPLAY_STATE::WON;
		if (!levels || !isWon || !APIItemMapSupport::lastLvPlay || !APIItemMapSupport::needPlayAddKeyAnim) {
			next();
			APIItemMapSupport::ClearLastLevelPlay();
			return;
		}
		SetTouches(true);
		levels->RunEffectAddKey();
		Tween::DelayedCall(EFFECT_SECONDS, this, [next] {
			SetTouches(false);
			next();
		});
	}};
}

// --- the chest of a gate that has all its keys ---

Action<> MapController::CanShowGiftBoxUnlockLevelStage(Action<> next) {
	return {this, [this, next] {
		UISelectLevel* levels = UISelectLevel::Instance();
		int restId = GameplayManager::CurrentRestaurant;
		int passed = DataManager::Instance()->GetRestaurantLevels(restId);
		bool isOpen = levels && passed == levels->NumLevelShow && passed < APIItemMapSupport::GetMaxLevelRestaurant(restId)
			&& APIItemMapSupport::GetCurrentKeyRest(restId) >= APIItemMapSupport::GetNumKeyRequireLevel(passed, restId)
			&& !APIItemMapSupport::IsInPreviousLastState(restId) && !APIItemMapSupport::CheckEnoughKeyToUnlockRest(restId);
		if (isOpen) {
			CreateChestAutoUnlockLevel(passed, restId, next);
		} else {
			next();
		}
	}};
}

void MapController::CreateChestAutoUnlockLevel(int maxLevelPlayer, int idRest, Action<> nextStep) {
	APIItemMapSupport::isShowingGiftBox = true;
	UISelectLevel* levels = UISelectLevel::Instance();
	levels->ScrollToLevel(maxLevelPlayer + 1);
	LevelItem* gate = levels->GetLevelItemByLevelIndex(maxLevelPlayer + 1);

	// The player has it from here on, whatever becomes of the chest.
	const GameRewards* reward = APIItemMapSupport::GetRewardByLevel(idRest, maxLevelPlayer);
	GameRewards given = reward ? *reward : GameRewards();
	APILevelSupport::SetKeyClaimGiftState(idRest, maxLevelPlayer);
	GameUtils::SaveGameRewards(given, false, {{"change_type", "UNLOCK_LEVEL"}, {"location", "MAP"}});
	APILevelSupport::GetListLevelRecoment();

	Action<> finish(this, [this, idRest, nextStep] { ShowNewLevels(idRest, nextStep); });
	if (!gate || !given.HasReward()) {
		DataManagerEvent::RaiseCurrencyEvents(DATA_CURRENCY::GEMS, 0);
		finish();
		return;
	}
	Vector3 origin = gate->btnGiftBox->node->GetPosition();
	gate->OffChestWhenPlayRouteFly({this, [this, given, origin, finish] {
		EffectUtils::CreatGameRewardAutoCollect(0.6f, {}, {this, [this, given, origin, finish] { ShowGateChest(given, origin, finish); }});
	}});
}

void MapController::ShowGateChest(const GameRewards& reward, Vector3 origin, Action<> onClaimed) {
	const UISelectLevel& levels = *UISelectLevel::Instance();
	Nim::Tools::RouteSetup route = Nim::Tools::RouteSetup::From(origin, levels.scaleRouteFly);
	GameRewardController* chest = UIUtils::CreateChest({.gameRewards = reward, .onClaimCb = onClaimed, .addImmediately = false,
		.speedModifier = levels.speedRouteFly}, levels.chestType, route);
	chest->SetPlayFlyAnimation();
}

void MapController::ShowNewLevels(int idRest, Action<> nextStep) {
	APIItemMapSupport::isShowingGiftBox = false;
	SetTouches(true);
	if (UISelectLevel* levels = UISelectLevel::Instance()) {
		levels->OnMapChange(idRest);
		levels->RunFxOpenLevel();
	}
	Tween::DelayedCall(EFFECT_SECONDS, this, [nextStep] {
		SetTouches(false);
		nextStep();
	});
}
