#include "game/results/WinFigures.h"

#include "game/level/GameplayManager.h"

using Gameplay::GameplayManager;

MODE_GAMEPLAY WinFigures::FindGoal() {
	for (MODE_GAMEPLAY goal : {MODE_GAMEPLAY::RUSH_HOUR, MODE_GAMEPLAY::LIKE, MODE_GAMEPLAY::SERVED_CUSTOMERS, MODE_GAMEPLAY::SERVED_FOOD, MODE_GAMEPLAY::COIN}) {
		if (GameplayManager::Instance()->IsMode(goal)) {
			return goal;
		}
	}
	return MODE_GAMEPLAY::NONE;
}

WinFigures WinFigures::Count(MODE_GAMEPLAY goal, int ratio) {
	WinFigures figures{.goal = goal};
	switch (goal) {
	case MODE_GAMEPLAY::RUSH_HOUR:
		figures.goalCount = GameplayManager::ServedCusNumber;
		figures.inforKey = "GamePlay/txt_infor_rush_hour";
		break;
	case MODE_GAMEPLAY::LIKE:
		figures.goalCount = GameplayManager::LikeNumber;
		figures.inforKey = "GamePlay/txt_infor_like";
		break;
	case MODE_GAMEPLAY::SERVED_CUSTOMERS:
		figures.goalCount = GameplayManager::ServedCusNumber;
		figures.inforKey = "GamePlay/txt_infor_customer";
		break;
	case MODE_GAMEPLAY::SERVED_FOOD:
		figures.goalCount = GameplayManager::ServedFoodNumber;
		figures.inforKey = "GamePlay/txt_infor_dish";
		break;
	case MODE_GAMEPLAY::COIN:
		figures.inforKey = "GamePlay/txt_infor_coin";
		break;
	default:
		return figures;
	}
	figures.earn = figures.goalCount * ratio + GameplayManager::CoinByStreak;
	if (figures.UsesTip()) {
		figures.earn += GameplayManager::CoinByFood;
		figures.tip = GameplayManager::CoinByTips;
	}
	if (figures.UsesCombo()) {
		figures.combo = GameplayManager::CoinByCombo;
	}
	figures.inforNumber = goal == MODE_GAMEPLAY::COIN ? figures.earn : figures.goalCount;
	return figures;
}
