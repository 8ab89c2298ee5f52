#pragma once

#include "engine/core/Component.h"

class Image;
class SkeletonView;

// Clouds and grass before a locked restaurant, which give way when it opens.
class EffectUnlockRestaurant : public Component {
public:
	// The view is covered again.
	void SetStatusMapNormal();
	// With isUnlock the lock springs open; otherwise there is none.
	void RunEffectUnlock(bool isUnlock);

private:
	Ref<Node> cloudRight;
	Ref<Node> cloudLeft;
	Ref<Node> grassLeft;
	Ref<Node> grassRight;
	Ref<SkeletonView> spineLock;
	Ref<Image> imgBg;
	float timeRunEffect = 2;

	COMPONENT(EffectUnlockRestaurant, Component, cloudRight, cloudLeft, grassLeft, grassRight, spineLock, imgBg, timeRunEffect)
};
