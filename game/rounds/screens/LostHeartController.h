#pragma once

#include "game/level/GameplayPopupBaseController.h"

class HeartAnimation;

// Leaving a level costs a heart, unless they are free, and what it has brought: does the player want to?
class LostHeartController : public GameplayPopupBaseController {
public:
	void OnShow() override;
	void OnClickBtnClose() override { OnPressed_Close(); }

	static void TrackingQuitGame();

protected:
	void UpdateUI() override;

private:
	void ShowFreeHearts();
	void SetHeartIdle();
	void OnPressed_Close();
	void OnPressed_OK();

	bool isDecided = false;
	Ref<Button> btnYes; // plays on
	Ref<Button> btnNo;  // leaves
	Ref<Text> numberText;
	Ref<Text> txtContent;
	Ref<HeartAnimation> heartAnimation;
	Ref<HeartAnimation> heartWorldTourAnim; // the world tour has hearts of its own
	Ref<Node> freeHearts;

	COMPONENT(LostHeartController, GameplayPopupBaseController, btnYes, btnNo, numberText, txtContent, heartAnimation, heartWorldTourAnim, freeHearts)
};
