#pragma once

#include "engine/core/Component.h"
#include "engine/motion/Tween.h"

// The mark on a recommended booster beats as long as it is shown.
class RecomentBoostAnim : public Component {
protected:
	void OnEnable() override;
	void OnDisable() override;

private:
	void Grow();

	Tween beat;

	COMPONENT(RecomentBoostAnim, Component)
};
