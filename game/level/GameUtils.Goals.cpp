#include "game/data/APILevelSupport.h"
#include "game/data/GameUtils.Rules.h"
#include "game/level/GameplayManager.h"
#include "game/level/LevelGoals.h"

// What a level asks for, by the goal code of its data.

bool GameUtils::IsLevelCoin(int isFinish) {
	return LevelGoals::Has(isFinish, MODE_GAMEPLAY::COIN);
}

bool GameUtils::IsLevelDish(int isFinish) {
	return LevelGoals::Has(isFinish, MODE_GAMEPLAY::SERVED_FOOD);
}

bool GameUtils::IsLevelLike(int isFinish) {
	return LevelGoals::Has(isFinish, MODE_GAMEPLAY::LIKE);
}

bool GameUtils::IsLevelCustomer(int isFinish) {
	return LevelGoals::Has(isFinish, MODE_GAMEPLAY::SERVED_CUSTOMERS);
}

bool GameUtils::IsLevelTimer(int isFinish) {
	return LevelGoals::Has(isFinish, MODE_GAMEPLAY::TIME);
}

bool GameUtils::IsLevelNoBurnt(int isFinish) {
	return LevelGoals::Has(isFinish, MODE_GAMEPLAY::NO_BURNT);
}

bool GameUtils::IsLevelNoTrash(int isFinish) {
	return LevelGoals::Has(isFinish, MODE_GAMEPLAY::NO_TRASH);
}

bool GameUtils::IsLevelNoCustomerLeave(int isFinish) {
	return LevelGoals::Has(isFinish, MODE_GAMEPLAY::CUSTOMER_NO_LEAVES);
}

// --- nothing calls these yet ---

bool GameUtils::IsHardLevel(int isFinish) {
	return isFinish >= 15 && isFinish <= 20;
}

int GameUtils::GetReplayLevelScore() {
	return Gameplay::GameplayManager::Coin - APILevelSupport::lastLevelPlayedScore;
}
