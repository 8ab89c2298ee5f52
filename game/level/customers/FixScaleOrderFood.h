#pragma once

#include "engine/core/Component.h"

class Image;
class Sprite;
class VerticalLayout;

namespace Gameplay {
	// On the root of an order: sizes its dishes and its bubble, and holds the pictures of the patience bar.
	class FixScaleOrderFood : public Component {
	public:
		Ref<Node> itemsFood;
		Ref<VerticalLayout> verticalLayout;
		Ref<Image> imgBubble;
		Ref<Sprite> sprBarBlue;
		Ref<Sprite> sprBarYellow;
		Ref<Sprite> sprBarRed;
		Ref<Sprite> sprBarHappyHour;
		float margin = 0; // of the bubble above and below all dishes

	protected:
		void OnEnable() override;

		COMPONENT(FixScaleOrderFood, Component, itemsFood, verticalLayout, imgBubble, sprBarBlue, sprBarYellow, sprBarRed, sprBarHappyHour, margin)
	};
}
