#include "engine/ui/Pointer.h"
#include "game/ui/input/Swipe.h"

namespace QuillBarrow {
	void Swipe::SetIsActive(bool value) {
		isActive = value;
		tracking = false;
	}

	void Swipe::OnUpdate() {
		if (!isActive) {
			return;
		}
		if (Pointer::IsDown()) {
			mouseDownPos = Pointer::GetPosition();
			tracking = true;
		}
		if (Pointer::IsUp() && tracking) {
			tracking = false;
			Direction direction = GetDirection(mouseDownPos, Pointer::GetPosition(), limit);
			if (direction != Direction::None) {
				OnSwipe(direction);
			}
		}
	}
}
