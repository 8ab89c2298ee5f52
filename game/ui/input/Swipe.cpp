#include "game/ui/input/Swipe.h"

#include "engine/ui/Pointer.h"

#include <cmath>

REGISTER(QuillBarrow::Swipe)

namespace QuillBarrow {
	Direction Swipe::GetDirection(Vector3 start, Vector3 end, float limit) {
		Vector3 way = end - start;
		float sideways = std::abs(way.x);
		float upwards = std::abs(way.y);
		if (std::max(sideways, upwards) < limit || (sideways == 0 && upwards == 0)) {
			return Direction::None;
		}
		if (sideways < upwards) {
			return way.y > 0 ? Direction::Up : Direction::Down;
		}
		return way.x < 0 ? Direction::Left : Direction::Right;
	}

	// --- nothing calls these yet ---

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
