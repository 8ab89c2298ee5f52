#pragma once

#include "engine/core/Component.h"
#include "engine/motion/Tween.h"

class Image;

// Fills a ring again and again.
class LoadIndicatorController : public Component {
protected:
	void OnEnable() override;
	void OnDisable() override;

private:
	Ref<Image> imgProgress;
	Tween tw;

	COMPONENT(LoadIndicatorController, Component, imgProgress)
};
