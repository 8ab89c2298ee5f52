#include "game/spare/ChangeColorTextByProgressBar.h"

#include "engine/core/Node.h"
#include "engine/ui/Image.h"
#include "engine/ui/Shadow.h"

REGISTER(ChangeColorTextByProgressBar)

void ChangeColorTextByProgressBar::OnUpdate() {
	if (!fillImage) {
		return;
	}
	bool isReached = fillImage->GetFillAmount() >= processValue;
	if (isReached && !flag) {
		ChangeColor();
	} else if (!isReached) {
		SetDefaultColor();
	}
}

void ChangeColorTextByProgressBar::SetDefaultColor() {
	flag = false;
	SetEffectColor(colorDefault);
}

void ChangeColorTextByProgressBar::ChangeColor() {
	flag = true;
	SetEffectColor(colorAfter);
}

void ChangeColorTextByProgressBar::SetEffectColor(Color color) {
	for (Shadow* effect : node->GetAll<Shadow>()) { // an outline is one, too
		effect->SetEffectColor(color);
	}
}
