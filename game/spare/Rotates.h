#pragma once

#include "engine/core/Component.h"
#include "engine/core/EnumNames.h"
#include "engine/values/Vector.h"

namespace Nim::Tools {
	// Turns its object round and round: light behind a reward, a spinner. A stopped one stands upright.
	class Rotates : public Component {
	public:
		enum class Axis : int { X, Y, Z };
		enum class Space : int { World, Self };

		void RunRotate() { ISROTATE = true; }
		void StopRotate() { ISROTATE = false; }
		virtual void SetAxisRotate(Axis axis);

	protected:
		void OnPhysicsStep() override;

	private:
		bool ISROTATE = true;
		Axis axis = Axis::Z;
		Space rotationSpace = Space::Self;
		float speedRotate = -800; // degrees a second
		Vector3 curRotationSpeed;

		COMPONENT(Rotates, Component, ISROTATE, axis, rotationSpace, speedRotate)
		OPERATIONS(RunRotate, StopRotate)
	};
	ENUM_NAMES(Rotates::Axis, "x", "y", "z")
	ENUM_NAMES(Rotates::Space, "world", "self")
}
