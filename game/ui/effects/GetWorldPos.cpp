#include "game/ui/effects/GetWorldPos.h"

#include "engine/core/Node.h"

REGISTER(GetWorldPos)

Vector3 GetWorldPos::GetPos() const {
	return node->GetPosition();
}
