#pragma once

#include "game/level/GameplayPopupBaseController.h"

class HeartAnimation;

// Leaving a level costs a heart: does the player want to?
class LostHeartController : public GameplayPopupBaseController {
public:
	void OnShow() override;
	void OnClickBtnClose() override { OnPressed_Close(); }
	void OnClickBtnOutSide() override { OnPressed_Close(); }

	// What the game forgets when a level is given up: the first try, the streak, the ingredient.
	static void ForgetTry();
	static void TrackingQuitGame();

protected:
	void UpdateUI() override;

private:
	void SetHeartIdle();
	void OnPressed_Close();
	void OnPressed_OK();

	bool isDecided = false;
	Ref<Button> btnYes; // plays on
	Ref<Button> btnNo;  // leaves
	Ref<Text> numberText;
	Ref<HeartAnimation> heartAnimation;
	Ref<HeartAnimation> heartWorldTourAnim; // the world tour has hearts of its own

	COMPONENT(LostHeartController, GameplayPopupBaseController, btnYes, btnNo, numberText, heartAnimation, heartWorldTourAnim)
};
