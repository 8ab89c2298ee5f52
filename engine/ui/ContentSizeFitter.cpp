#include "engine/ui/ContentSizeFitter.h"

#include "engine/core/Node.h"

REGISTER(ContentSizeFitter)

void ContentSizeFitter::Arrange(int axis) {
	FitMode mode = axis == 0 ? horizontal : vertical;
	if (mode == FitMode::Off) {
		return;
	}
	Extent extent = Layout::GetExtent(node, axis);
	float wanted = mode == FitMode::Min ? extent.min : extent.preferred;
	Vector2 size = node->GetSize();
	// The difference to the present size counts, too: when somebody else has changed the size, it is set again.
	if (IsNew(axis, {wanted, wanted - (axis == 0 ? size.x : size.y)})) {
		node->SetSize(axis == 0 ? Vector2(wanted, size.y) : Vector2(size.x, wanted));
	}
}
