#include "game/economy/screens/UIRewardClaim.h"

REGISTER(UIRewardClaim)

// --- nothing calls these yet ---

void UIRewardClaim::InitData(Vector3 endPos, Action<> onFinish) {
	flareStar->SetActive(false);
	Tween::Move(objMove, endPos, 2).SetDelay(0.5f).OnComplete(this, [this, onFinish] {
		flareStar->SetActive(true);
		iconStar->SetActive(false);
		Tween::DelayedCall(1, {this, [this] { OnHide(); }});
		onFinish();
	});
}
