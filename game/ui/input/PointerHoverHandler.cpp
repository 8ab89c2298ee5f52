/*
 * Notes where a finger comes down and, when it lifts, reports the release first and then the swipe
 * between both points.
 */
#include "game/ui/input/PointerHoverHandler.h"

REGISTER(QuillBarrow::PointerHoverHandler)

namespace QuillBarrow {
	void PointerHoverHandler::OnPointerDown(const PointerEvent& event) {
		downing = true;
		downPos = event.position;
		DoOnPointerDown.Raise();
	}

	void PointerHoverHandler::OnPointerUp(const PointerEvent& event) {
		DoOnPointerUp.Raise();
		// A release without a noted press gives no swipe.
		if (downing) {
			downing = false;
			OnSwipe(Swipe::GetDirection(downPos, event.position, limit));
		}
	}
}
