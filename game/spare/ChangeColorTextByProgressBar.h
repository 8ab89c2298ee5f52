#pragma once

#include "engine/core/Component.h"
#include "engine/values/Color.h"

class Image;

// Gives a label on a progress bar another shadow and outline once the bar has reached it.
class ChangeColorTextByProgressBar : public Component {
public:
	void SetDefaultColor();
	void ChangeColor();

protected:
	void OnEnable() override { SetDefaultColor(); }
	void OnUpdate() override;

private:
	void SetEffectColor(Color color);

	Color colorDefault;
	Color colorAfter;
	float processValue = 0; // from 0 to 1
	Ref<Image> fillImage;
	bool flag = false; // it has the other colour

	COMPONENT(ChangeColorTextByProgressBar, Component, colorDefault, colorAfter, processValue, fillImage)
};
