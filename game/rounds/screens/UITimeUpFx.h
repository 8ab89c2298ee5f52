#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

class Image;

// The words "Time" and "up!" rush in from both sides and fade, over whatever is on the screen.
class UITimeUpFx : public Component {
public:
	void PlayAnimText(Action<> onFinish = {});

private:
	Ref<Image> imgTimeText;
	Ref<Image> imgUpText;
	float timeTextPosStart = -1000;
	float timeTextPosEnd = -120;
	float upTextPosStart = 1000;
	float upTextPosEnd = 120;

	COMPONENT(UITimeUpFx, Component, imgTimeText, imgUpText, timeTextPosStart, timeTextPosEnd, upTextPosStart, upTextPosEnd)
};
