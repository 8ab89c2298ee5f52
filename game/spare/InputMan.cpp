/*
 * Asks Keys on each update and raises the shared listeners when any is down.
 */
#include "game/spare/InputMan.h"

#include "engine/ui/Keys.h"

REGISTER(QuillBarrow::InputMan)

namespace QuillBarrow {
	void InputMan::OnUpdate() {
		if (Keys::IsAnyDown()) {
			DoOnAnyKeyDown.Raise();
		}
	}
}
