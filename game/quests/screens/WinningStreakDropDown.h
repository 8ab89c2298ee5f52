#pragma once

#include "game/foundation/Singleton.h"

// The badge in the popups around a level that tells the coin bonus for winning again.
class WinningStreakDropDown : public Singleton<WinningStreakDropDown> {
public:
	// The bonus for the next win: in the popup before a level, and after a win.
	void ShowEffectLevelGoal();
	void ShowEffectWin();
	// The bonus that is lost. Before WinningStreakManager::ResetStreak.
	void ShowEffectLose();

	COMPONENT(WinningStreakDropDown, Singleton<WinningStreakDropDown>)
};
