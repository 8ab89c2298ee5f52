/*
 * At start, puts the listed renderers on the parent canvas's sorting layer, one order above it: 4
 * for a canvas at 3. Without a parent, only a call to Init sets them.
 */
#include "game/spare/ParticleSetupLayer.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

REGISTER(ParticleSetupLayer)

void ParticleSetupLayer::OnStart() {
	if (myParent) {
		const Canvas* canvas = myParent->GetSortingCanvas();
		Init(canvas->GetSortingLayer(), canvas->GetSortingOrder() + 1);
	}
}

void ParticleSetupLayer::Init(const std::string& layerName, int orderLayer) {
	for (const Ref<Renderer>& particle : lstParticle) {
		// Order and layer are decided separately, so Init("", 5) changes the order alone. Empty
		// entries are passed over.
		if (particle && orderLayer >= 0) {
			particle->SetSortingOrder(orderLayer);
		}
		if (particle && !layerName.empty()) {
			particle->SetSortingLayer(layerName);
		}
	}
}
