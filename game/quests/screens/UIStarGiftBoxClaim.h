#pragma once

#include "game/ui/popups/UIPopWindows.h"

// Shows a star on its way to the map's bar. It closes by itself, except for the very first one, which it explains.
class UIStarGiftBoxClaim : public UIPopWindows {
public:
	void SetStartPos(Vector3 worldPos);

protected:
	void OnStart() override;
	void OnShowAnimation() override;
	void HideAnimationSound() override {}

private:
	void FlyStar();
	void OnArrived();
	void OnClickBtnTut();

	bool isHasTut = false;
	bool flyFinish = false;
	Ref<Node> objMove; // the star
	Ref<Node> flareStar;
	Ref<Node> objTut;
	Ref<Button> btnTut;
	COMPONENT(UIStarGiftBoxClaim, UIPopWindows, objMove, flareStar, objTut, btnTut)
};
