#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "game/foundation/Singleton.h"

// A badge on the map: the restaurant before this one still has spins of the prize wheel.
class SpinButtonController : public Singleton<SpinButtonController> {
public:
	// Shows the badge for a moment, if such spins are left.
	void CheckShowSpinNoti();
	void ShowIconNoti();
	void HideIconNoti();

protected:
	void OnEnable() override;
	void OnStart() override;
	void OnDestroy() override;

private:
	void OnMapChangeEvent();
	void ShowAgain();
	void OnClickBtnNotiSpin();

	Tween hiding;
	bool isUnseen = false; // the badge is shown, or was under a popup
	bool isLeading = false; // the next map that opens scrolls to the wheel's button
	Ref<Button> btnNotiSpin;
	Ref<Node> objSpinNoti;
	COMPONENT(SpinButtonController, Singleton<SpinButtonController>, btnNotiSpin, objSpinNoti)
};
