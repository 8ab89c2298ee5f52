#pragma once

#include "engine/core/Component.h"

namespace QuillBarrow {
	// Put on an object at the top of a scene, it makes the object outlive the scene, with all that is below it.
	class SetDontDestroyThenDestroyThis : public Component {
	protected:
		void OnCreate() override;

		COMPONENT(SetDontDestroyThenDestroyThis, Component)
	};
}
