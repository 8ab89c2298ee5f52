#pragma once

#include "engine/core/Component.h"

class Canvas;
class Image;
struct GameRewardItem;

// A reward's picture that shines above the top bar for a moment.
class ItemMover : public Component {
public:
	// Without a reward its picture stays. After the time the light comes, and a second later it goes.
	void Show(const GameRewardItem* reward, float timeDuration = 0.8f);

private:
	Routine Shine(float delay);

	Ref<Canvas> currentCanvas;
	Ref<Canvas> blurCanvas;
	Ref<Canvas> touchCanvas;
	Ref<Image> imgReward;
	Ref<Node> lightRotate;

	COMPONENT(ItemMover, Component, currentCanvas, blurCanvas, touchCanvas, imgReward, lightRotate)
};
