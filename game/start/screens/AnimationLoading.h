#pragma once

#include "engine/core/Component.h"
#include "engine/motion/Tween.h"

class Image;

// Fills a loading icon again and again, at its own pace.
class AnimationLoading : public Component {
	Ref<Image> iconLoading;
	float timeLoad = 2; // seconds for each time
	COMPONENT(AnimationLoading, Component, iconLoading, timeLoad)
protected:
	void OnEnable() override;
	void OnDisable() override;

private:
	Tween _tween;
};
