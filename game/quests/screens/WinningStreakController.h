#pragma once

#include "engine/motion/SkeletonView.h"
#include "engine/ui/Text.h"

// The flame of a winning streak, with the bonus that the next win brings. When the bonus has changed since the player saw it last,
// the flame grows and the number counts up.
class WinningStreakController : public Component {
public:
	void CheckShowIconBonus();
	// "10%", with the flame that belongs to it.
	void SetPercent(int percent);
	// The bonus goes, and the flame goes out.
	void PlayLost(int percent);

protected:
	void OnEnable() override { CheckShowIconBonus(); }

private:
	void CountUp(int percent);

	Ref<Node> objBonus; // hidden while there is no bonus
	Ref<Text> txtBonus;
	Ref<SkeletonView> flame;
	COMPONENT(WinningStreakController, Component, objBonus, txtBonus, flame)
};
