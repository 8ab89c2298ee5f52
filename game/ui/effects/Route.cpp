/*
 * Fits the ends of a curve to a flight.
 */
#include "game/ui/effects/Route.h"

#include "engine/core/Node.h"

namespace Nim::Tools {
	REGISTER(Route)

	void Route::Init(Vector2 originPos, Vector2 targetPos) {
		originPosition = originPos;
		targetPosition = targetPos;
		if (controlPoints.empty()) {
			return;
		}
		controlPoints[0]->SetPosition(originPos);
		if (targetPos != Vector2()) {
			// Once there are points, a target other than 0,0 needs all four, or else at throws.
			controlPoints.at(3)->SetPosition(targetPos);
		}
	}
}
