/*
 * Anchors a node to both lower corners of its parent, with the pivot in the middle of its lower
 * edge.
 */
#include "game/spare/UIExtension.h"

void UIExtension::StretchRectTransformObject(Node* rect) {
	rect->SetAnchors({0, 0}, {1, 0});
	rect->SetPivot({0.5f, 0});
}
