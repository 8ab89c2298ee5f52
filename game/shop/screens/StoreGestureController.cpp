#include "game/shop/screens/StoreGestureController.h"

#include "game/shop/screens/StoreController.h"
#include "game/ui/input/Swipe.h"

REGISTER(StoreGestureController)

void StoreGestureController::OnEndDrag(const PointerEvent& event) {
	StoreController* store = StoreController::Instance();
	Direction direction = QuillBarrow::Swipe::GetDirection(event.pressPosition, event.position, 0);
	if (store && direction == Direction::Left) {
		store->MoveToNextPage();
	} else if (store && direction == Direction::Right) {
		store->MoveToPreviousPage();
	}
}
