#include "game/results/screens/GoalMarks.h"

#include "engine/core/Node.h"
#include "engine/ui/Image.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/ResourceManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/hud/UIManager.h"

using Gameplay::GameplayManager;

int GoalMarks::GetScore(int isFinish) {
	if (GameUtils::IsLevelCoin(isFinish)) {
		return GameplayManager::Coin;
	}
	if (GameUtils::IsLevelDish(isFinish)) {
		return GameplayManager::ServedFoodNumber;
	}
	return GameUtils::IsLevelLike(isFinish) ? GameplayManager::LikeNumber : GameplayManager::ServedCusNumber;
}

void GoalMarks::ShowIcon(Image* icon, int isFinish) {
	if (!icon) {
		return;
	}
	if (GameUtils::IsLevelCoin(isFinish)) {
		ResourceManager::LoadIconCoin(GameplayManager::CurrentRestaurant, {icon, [icon](Sprite* sprite) { icon->SetSprite(sprite); }});
		return;
	}
	const char* code = GameUtils::IsLevelDish(isFinish) ? "dish" : GameUtils::IsLevelLike(isFinish) ? "like"
		: GameUtils::IsLevelCustomer(isFinish) ? "customer_goal_icon" : "rushhour";
	if (Sprite* sprite = GameplayManager::Instance()->UI()->GetSprite(code)) {
		icon->SetSprite(sprite);
	}
}

void GoalMarks::ShowCondition(const Condition& condition, Sprite* kept, Sprite* broken) {
	condition.row->SetActive(condition.isAsked);
	bool isBroken = condition.isBreaking || GameplayManager::PreviousGameplayState == condition.brokenBy;
	condition.mark->SetSprite(isBroken ? broken : kept);
}
