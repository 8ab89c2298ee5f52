/*
 * Hands the configured layer and order to the Renderer on the same node at the start.
 */
#include "game/spare/SortingLayer.h"

#include "engine/core/Node.h"
#include "engine/ui/Graphic.h"

REGISTER(Nim::Tools::SortingLayer)

void Nim::Tools::SortingLayer::OnStart() {
	auto* renderer = node->Get<Renderer>();
	renderer->SetSortingLayer(sortingLayerName);
	renderer->SetSortingOrder(sortingOrder);
}
