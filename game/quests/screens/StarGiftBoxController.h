#pragma once

#include "engine/core/Action.h"
#include "game/foundation/Singleton.h"

// The map's bar of stars with its gift boxes.
class StarGiftBoxController : public Singleton<StarGiftBoxController> {
public:
	// Fills it up to the star that has just arrived.
	void UpdateProcessWithAnim(Action<> onFinish);
	// Gives the first box that is reached. False when there is none: then nobody calls back.
	bool CanShowRewardGift(Action<> onFinish);

	COMPONENT(StarGiftBoxController, Singleton<StarGiftBoxController>)
};
