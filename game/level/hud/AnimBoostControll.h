#pragma once

#include "engine/core/Component.h"

// Lets one of the boosters that the player could use move now and then.
class AnimBoostControll : public Component {
protected:
	void OnEnable() override;
	void OnDisable() override;

private:
	void ShowHint();

	Ref<Node> animSpineHappyHours;
	Ref<Node> iconHappyHours;
	Ref<Node> animSpineLolliPop;
	Ref<Node> iconLolliPop;
	Ref<Node> animSpineGroceries;
	Ref<Node> iconGroceries;
	RoutineHandle repeating;
	int indexBoostCurrent = 0; // 0 happy hour, 1 lollipop, 2 groceries

	COMPONENT(AnimBoostControll, Component, animSpineHappyHours, iconHappyHours, animSpineLolliPop, iconLolliPop, animSpineGroceries, iconGroceries)
};
