/*
 * Accepts a drag if the node's list does, or if there is no list.
 */
#include "game/ui/input/ScrollRectUtility.h"

#include "engine/ui/ScrollView.h"

REGISTER(ScrollRectUtility)

bool ScrollRectUtility::SuitsDrag(Vector2 way) const {
	auto* list = node->Get<ScrollView>();
	return !list || list->SuitsDrag(way);
}
