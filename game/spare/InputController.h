#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/ui/Keys.h"

#include <map>

namespace QuillBarrow {
	// Runs an action when its key is let go, while the screen takes touches.
	class InputController : public Component {
	public:
		// Adds the action or takes it out again. Raises an error without one.
		void RegisterOnKeyUpAction(Key key, Action<> action, bool is_register);

	protected:
		void OnEnable() override;
		void OnDisable() override;

	private:
		void OnKeyUp(Key key);

		std::map<Key, Listeners<>> onKeyUpActions;

		COMPONENT(InputController, Component)
	};
}
