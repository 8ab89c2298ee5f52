#pragma once

#include "engine/ui/Button.h"
#include "game/foundation/Singleton.h"

// A badge on the map: the restaurant before this one still has spins of the prize wheel.
class SpinButtonController : public Singleton<SpinButtonController> {
public:
	void CheckShowSpinNoti();
	void ShowIconNoti();
	void HideIconNoti();

private:
	Ref<Button> btnNotiSpin;
	Ref<Node> objSpinNoti;
	COMPONENT(SpinButtonController, Singleton<SpinButtonController>, btnNotiSpin, objSpinNoti)
};
