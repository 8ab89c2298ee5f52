#include "engine/ui/Shadow.h"

#include "engine/core/Node.h"
#include "engine/ui/Graphic.h"

REGISTER(Shadow)
REGISTER(Outline)

void Shadow::SetEffectColor(Color color) {
	effectColor = color;
	MarkDirty();
}

void Shadow::SetEffectDistance(Vector2 distance) {
	effectDistance = distance;
	MarkDirty();
}

void Shadow::MarkDirty() {
	for (Component* component : node->GetComponents()) {
		if (auto* graphic = dynamic_cast<Graphic*>(component)) {
			graphic->MarkDirty();
		}
	}
}
