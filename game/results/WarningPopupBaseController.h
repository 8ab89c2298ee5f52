#pragma once

#include "game/results/GameplayPopupBaseController.h"

// The common frame of the offers to go on with a level that is about to be lost: first why, then what it costs.
class WarningPopupBaseController : public GameplayPopupBaseController {
	COMPONENT(WarningPopupBaseController, GameplayPopupBaseController)
public:
	// Run when the reason gives way to the offer.
	Action<> onHideReason;
	Action<> onHideReason2;

	virtual void Setups();
	// Without showing where the mishap was.
	virtual void SetupWithoutFocus();
	virtual void HideReason();
	virtual void ShowFocusAnim();
	// The player's gems changed.
	void UpdateGems();
};
