#pragma once

#include "engine/core/Component.h"
#include "game/economy/BOOST_TYPE.h"

// A button that takes a booster along into the next level.
class UsingPrePlayBoost : public Component {
public:
	BOOST_TYPE boostType = BOOST_TYPE::MONEY_MAKER;

	// Its use costs nothing at the moment.
	bool HasUnlimit() const;
	// Recommends it: with a ribbon and a glow, and with a hand that points at it.
	void HightLight();
	void DisableHightLight();
	void UpdateHandAnim(bool active);

	COMPONENT(UsingPrePlayBoost, Component, boostType)
};
