#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "game/foundation/Singleton.h"

class WinningStreakController;

// The badge in the popups around a level that tells the coin bonus for winning again. It stays away while there is none.
class WinningStreakDropDown : public Singleton<WinningStreakDropDown> {
public:
	// The bonus for the next win: in the popup before a level, and after a win.
	void ShowEffectLevelGoal();
	void ShowEffectWin();
	// The bonus that is lost. Must come before WinningStreakManager::ResetStreak, which forgets it.
	void ShowEffectLose();

protected:
	void OnEnable() override;

private:
	void DropIn(Action<> onArrived);
	void OnClickBtnInfor();

	Ref<WinningStreakController> root;
	Ref<Button> btnInfor;
	Ref<Node> bubbleInfor;
	Tween hide; // of the bubble
	COMPONENT(WinningStreakDropDown, Singleton<WinningStreakDropDown>, root, btnInfor, bubbleInfor)
};
