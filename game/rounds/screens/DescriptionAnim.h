#pragma once

#include "engine/core/Component.h"

// A bubble that pops in whenever it is shown.
class DescriptionAnim : public Component {
protected:
	void OnEnable() override;

	COMPONENT(DescriptionAnim, Component)
};
