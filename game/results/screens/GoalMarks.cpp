#include "game/results/screens/GoalMarks.h"

#include "engine/core/Node.h"
#include "engine/ui/Image.h"
#include "game/data/ResourceManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/GoalKind.h"

using Gameplay::GameplayManager;

void GoalMarks::ShowIcon(Image* icon, const GoalKind& goal) {
	if (icon) {
		ResourceManager::LoadSpriteFromCommonAtlas(goal.GetPicture(), {icon, [icon](Sprite* sprite) { icon->SetSprite(sprite); }});
	}
}

void GoalMarks::ShowHead(int difficulty, Node* normal, Node* hard, Node* superHard) {
	Node* shown = difficulty == 1 && hard ? hard : difficulty == 2 && superHard ? superHard : normal;
	for (Node* head : {normal, hard, superHard}) {
		if (head) {
			head->SetActive(head == shown);
		}
	}
}

void GoalMarks::ShowCondition(const Condition& condition, Sprite* kept, Sprite* broken) {
	condition.row->SetActive(condition.isAsked);
	bool isBroken = condition.isBreaking || GameplayManager::PreviousGameplayState == condition.brokenBy;
	condition.mark->SetSprite(isBroken ? broken : kept);
}
