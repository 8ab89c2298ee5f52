#include "game/spare/CustomContentSizeFitter.h"

#include "engine/core/Node.h"

REGISTER(Nim::Tools::CustomContentSizeFitter)

void Nim::Tools::CustomContentSizeFitter::Arrange(int axis) {
	Base::Arrange(axis);
	Vector2 size = node->GetSize() + Vector2(expandX, expandY);
	if (target && !(target->GetSize() == size)) {
		target->SetSize(size);
	}
}
