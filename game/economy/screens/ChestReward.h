#pragma once

#include "engine/values/Vector.h"
#include "game/economy/screens/RewardBox.h"
#include "game/ui/effects/ChestType.h"

#include <string>

class ChestAnimation;

// The chest of a reward box. It bursts open and is gone when the rewards come out.
class ChestReward : public RewardBox {
public:
	// onShowReward runs once, when the rewards may come out.
	virtual void StartOpenBox(const Routes& routes, Action<> onShowReward, float speedModifier, ChestType type);
	virtual void Close();
	// Puts it above all that was sorted before.
	void SetupCanvas(const std::string& layerName);

private:
	void ShowReward();

	Ref<ChestAnimation> myAnim;
	Ref<Node> effectExplosionTemplate; // may be missing
	Vector2 offsetSpawnEffectExplosion;
	Action<> onShowReward;

	COMPONENT(ChestReward, RewardBox, myAnim, effectExplosionTemplate, offsetSpawnEffectExplosion)
};
