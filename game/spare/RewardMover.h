#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/values/Vector.h"

class Image;
class Text;
struct GameRewardItem;

// A reward's picture that follows a bent line from one object to another, also when these move, and goes.
class RewardMover : public Component {
public:
	// Without a reward its picture and text stay.
	void DoMove(Node* startPos, Node* target, float timeMove, const GameRewardItem* reward, Action<> onFinish);

protected:
	void OnUpdate() override;

private:
	Ref<Node> startPos;
	Ref<Node> target;
	Ref<Image> imgReward;
	Ref<Text> txtNumber;
	Ref<Node> objFx;    // follows a moment later
	Vector3 lerpOffset; // how far the line bends aside in its middle
	Vector3 offsetMove; // from the target
	float lerpTime = 3;
	float timer = 0;
	bool run = false;

	COMPONENT(RewardMover, Component, startPos, target, imgReward, txtNumber, objFx, lerpOffset, offsetMove, lerpTime)
};
