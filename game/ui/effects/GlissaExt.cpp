/*
 * Sets an object's height in the world and keeps x and z; the object must not be null.
 */
#include "game/ui/effects/GlissaExt.h"

#include "engine/core/Node.h"

// --- nothing calls these yet ---

void GlissaExt::GlissaSetPosY(Node* target, float value) {
	Vector3 place = target->GetPosition();
	target->SetPosition({place.x, value, place.z});
}
