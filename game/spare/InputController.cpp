/*
 * Keeps a list of actions for each key and raises it when that key is released. It listens to Keys
 * only while enabled, but the registered actions stay through a disable.
 */
#include "game/spare/InputController.h"

#include "game/foundation/ExceptionMan.h"

REGISTER(QuillBarrow::InputController)

namespace QuillBarrow {
	void InputController::OnEnable() {
		Keys::onUp.Add(this, &InputController::OnKeyUp);
	}

	void InputController::OnDisable() {
		Keys::onUp.Remove(this, &InputController::OnKeyUp);
	}

	void InputController::RegisterOnKeyUpAction(Key key, Action<> action, bool is_register) {
		// Checked before is_register is looked at, so taking out an empty action raises the error
		// too.
		if (!action) {
			throw GlobalQuills::ExceptionMan::GetException("cant register act null for key: " + Keys::GetName(key));
		}
		if (is_register) {
			onKeyUpActions[key].Add(std::move(action));
		} else {
			onKeyUpActions[key].Remove(action);
		}
	}

	void InputController::OnKeyUp(Key key) {
		// Looked up with find, since indexing would add an empty list for every key released.
		auto found = onKeyUpActions.find(key);
		if (found != onKeyUpActions.end()) {
			found->second.Raise();
		}
	}
}
