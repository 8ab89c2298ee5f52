#include "game/tour/screens/UIWorldTourFx.h"

#include "engine/core/Node.h"
#include "engine/motion/Tween.h"

REGISTER(UIWorldTourFx)

void UIWorldTourFx::Fly(Vector3 endPos, Action<> onFinish) {
	Tween::Move(node, endPos, 1).SetDelay(0.5f).SetRealTime().OnComplete({this, [this, onFinish] {
		node->SetActive(false);
		onFinish();
	}});
}
