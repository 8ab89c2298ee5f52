#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/values/Vector.h"

class Image;
class Sprite;

// An icon that flies in an arc to where it belongs on the level's display, which then throbs. The level may stand still.
class UIFlyFx : public Component {
public:
	void SetSprite(Sprite* sprite);
	// onFinish runs a moment after the icon has arrived.
	void Fly(Vector3 worldTargetPos, Node* targetObj, Action<> onFinish);

private:
	Ref<Image> imgIcon;
	COMPONENT(UIFlyFx, Component, imgIcon)
};
