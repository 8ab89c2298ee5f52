/*
 * Clones a node, giving null for a null source; the second form also places and turns the copy.
 */
#include "game/spare/ObjectInstantiate.h"

Node* ObjectInstantiate::Instantiate(Node* source) {
	return source ? source->Clone() : nullptr;
}

Node* ObjectInstantiate::Instantiate(Node* source, Vector3 position, Vector3 rotation) {
	Node* copy = Instantiate(source);
	if (copy) {
		copy->SetLocalPosition(position);
		copy->SetLocalRotation(rotation);
	}
	return copy;
}
