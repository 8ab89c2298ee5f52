/*
 * Moves a reward's node along a curve and destroys it at the end. DoMove stores both ends and the
 * duration, fills in the picture and the text, and sets up two delayed calls. OnUpdate places the
 * node until the second of these clears run.
 */
#include "game/spare/RewardMover.h"

#include "engine/core/Node.h"
#include "engine/core/Time.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/GameRewardItem.h"
#include "game/data/GameUtils.Restaurants.h"
#include "game/data/ResourceManager.h"

#include <algorithm>

REGISTER(RewardMover)

void RewardMover::DoMove(Node* newStart, Node* newTarget, float timeMove, const GameRewardItem* reward, Action<> onFinish) {
	startPos = newStart;
	target = newTarget;
	lerpTime = timeMove;
	run = true;
	if (reward) {
		txtNumber->SetText(reward->quantity);
		ResourceManager::LoadSpriteFromCommonAtlas(GameUtils::GetRewardIcon(*reward), {this, [this](Sprite* sprite) { imgReward->SetSprite(sprite); }});
	}
	Tween::DelayedCall(0.2f, {this, [this] { objFx->SetActive(true); }});
	Tween::DelayedCall(timeMove, {this, [this, onFinish] {
		run = false;
		node->Destroy();
		onFinish();
	}});
}

void RewardMover::OnUpdate() {
	if (!run || !startPos || !target) {
		return;
	}
	// Capped, so that the node waits at its goal if the closing call comes a little later.
	timer = std::min(timer + Time::delta, lerpTime);
	float ratio = lerpTime > 0 ? timer / lerpTime : 1;
	// 0 at both ends and 1 halfway: a ratio of 0.25 gives 4 * 0.25 * 0.75 = 0.75 of lerpOffset.
	float bend = 4 * ratio * (1 - ratio);
	Vector3 start = startPos->GetPosition();
	node->SetPosition(start + (target->GetPosition() + offsetMove - start) * ratio + lerpOffset * bend);
}
