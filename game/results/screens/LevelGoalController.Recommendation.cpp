#include "game/data/DataCurrency.h"
#include "game/data/DataManager.h"
#include "game/economy/screens/UsingPrePlayBoost.h"
#include "game/results/BoostRecommendLogic.h"
#include "game/results/screens/LevelGoalController.h"
#include "game/tutorials/TutorialMapManager.h"

bool LevelGoalController::Recommend(UsingPrePlayBoost* booster, Node* ribbon, bool evenIfFree) {
	if (!booster || !booster->Recommend(evenIfFree)) {
		return false;
	}
	SetShown(ribbon, true);
	return true;
}

bool LevelGoalController::RecomentDoubleCoin() {
	return Recommend(boostDoubCoin, recomentX2);
}

bool LevelGoalController::RecomentTeflon() {
	return Recommend(boostNoBurn, recomentPan);
}

bool LevelGoalController::RecomentFlashFry() {
	return Recommend(boostTime, recomentTime);
}

bool LevelGoalController::RecomentCombo() {
	return Recommend(boostCombo, recommendCombo, true);
}

bool LevelGoalController::RecommendBoost(BOOST_TYPE type) {
	switch (type) {
		case BOOST_TYPE::MONEY_MAKER: return RecomentDoubleCoin();
		case BOOST_TYPE::TEFLON: return RecomentTeflon();
		case BOOST_TYPE::FLASH_FRY: return RecomentFlashFry();
		default: return false;
	}
}

void LevelGoalController::ShowRecomentBooster(int isFinish) {
	BoostRecommendLogic::RecommendFirst(isFinish, [this](BOOST_TYPE type) { return RecommendBoost(type); });
}

void LevelGoalController::HideRecomentBooster() {
	for (Node* ribbon : {recomentPan.Get(), recomentTime.Get(), recomentX2.Get()}) {
		SetShown(ribbon, false);
	}
	for (UsingPrePlayBoost* booster : {boostDoubCoin.Get(), boostNoBurn.Get(), boostTime.Get()}) {
		if (booster) {
			booster->DisableHightLight();
		}
	}
}

void LevelGoalController::ReCheckRecomentBoost() {
	if (!TutorialMapManager::currentTut) {
		return;
	}
	HideRecomentBooster();
	const std::string& key = TutorialMapManager::currentTut->key_tut;
	if (key == "double_coin") {
		RecomentDoubleCoin();
		if (boostDoubCoin) {
			// With the three that it is about to give away.
			boostDoubCoin->SetNumberByTutorial(DataManager::GetDataCurrency()->GetBooster(BOOST_TYPE::MONEY_MAKER) + 3);
		}
	} else if (key == "no_burn2") {
		RecomentTeflon();
	} else if (key == "flash_fry") {
		RecomentFlashFry();
	} else if (key == "combo") {
		RecomentCombo();
	}
}
