#pragma once

#include "engine/core/Component.h"

class Particles;

// Sparkles that are drawn over the popup in which they are.
class UpgradeEffectController : public Component {
public:
	// orderInLayer is that popup's.
	void Init(int orderInLayer);

private:
	std::vector<Ref<Particles>> particleSystemRenderers;

	COMPONENT(UpgradeEffectController, Component, particleSystemRenderers)
};
