#pragma once

#include "engine/core/Component.h"

#include <string>
#include <vector>

class Canvas;
class Renderer;

// Keeps particles just above the canvas that they belong to.
class ParticleSetupLayer : public Component {
public:
	// An empty layer and an order below 0 stay what they are.
	virtual void Init(const std::string& layerName = "", int orderLayer = -1);

protected:
	void OnStart() override;

private:
	Ref<Canvas> myParent;
	std::vector<Ref<Renderer>> lstParticle;

	COMPONENT(ParticleSetupLayer, Component, myParent, lstParticle)
};
