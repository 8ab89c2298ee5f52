#pragma once

#include "engine/core/Component.h"

// A glow that breathes.
class RecommendLightAnim : public Component {
protected:
	void OnStart() override;

	COMPONENT(RecommendLightAnim, Component)
};
