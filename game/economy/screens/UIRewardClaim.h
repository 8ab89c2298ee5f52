#pragma once

#include "game/ui/popups/UIPopWindows.h"

// A star that was won flies to its place. Nothing opens it yet.
class UIRewardClaim : public UIPopWindows {
protected:
	void OnShowAnimation() override {} // the star is the whole show

private:
	Ref<Node> objMove; // with both stars
	Ref<Node> iconStar;
	Ref<Node> flareStar;

	COMPONENT(UIRewardClaim, UIPopWindows, objMove, iconStar, flareStar)

	// --- nothing calls these yet ---
public:
	// onFinish runs when it is there; a second later the popup closes.
	void InitData(Vector3 endPos, Action<> onFinish);
};
