/*
 * Turns the node about one axis in each physics step, or holds its local rotation at zero while
 * ISROTATE is off.
 */
#include "game/spare/Rotates.h"

#include "engine/core/Node.h"
#include "engine/core/Time.h"

namespace Nim::Tools {
	REGISTER(Rotates)

	void Rotates::SetAxisRotate(Axis newAxis) {
		curRotationSpeed = {newAxis == Axis::X ? speedRotate : 0, newAxis == Axis::Y ? speedRotate : 0, newAxis == Axis::Z ? speedRotate : 0};
	}

	void Rotates::OnPhysicsStep() {
		if (!ISROTATE) {
			node->SetLocalRotation({});
			return;
		}
		// Worked out anew in each step, so that a changed axis or speed counts at once.
		SetAxisRotate(axis);
		Vector3 turn = curRotationSpeed * Time::physicsStep;
		if (rotationSpace == Space::World && axis == Axis::Z) {
			node->SetRotation(node->GetRotation() + turn.z); // the same way round, also below a mirrored parent
		} else {
			node->SetLocalRotation(node->GetLocalRotation() + turn);
		}
	}
}
