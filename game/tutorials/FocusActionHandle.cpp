#include "game/tutorials/FocusActionHandle.h"

#include "engine/core/Node.h"
#include "engine/core/Time.h"
#include "game/foundation/MonoExtensions.h"
#include "game/tutorials/UIFocusHelper.h"
#include "game/ui/effects/Utilities.Animations.h"
#include "game/ui/input/PointerDownHandler.h"
#include "game/ui/sound/AudioManager.h"

#include <utility>

REGISTER(FocusActionHandle)

void FocusActionHandle::OnPointerDown(const PointerEvent&) {
	QuillBarrow::Utilities::PressEffect(node);
	const UIFocusHelper* cover = UIFocusHelper::Instance();
	bool isDoubleWanted = cover->IsDoubleClickWanted(focusIndex);
	bool isIdle = isDoubleWanted && !cover->IsClickWanted(focusIndex); // by itself this tap does nothing
	bool wasIdle = std::exchange(isFirstIdle, isIdle);
	float longest = wasIdle && isIdle ? QuillBarrow::PointerDownHandler::UNHURRIED : timeBetweenTaps;
	// The ring may already stand around something else.
	bool isSecond = Time::real - firstTapTime < longest && node->GetLocalPosition() == firstTapPlace;
	firstTapTime = isSecond ? NEVER : Time::real; // after a double tap counting begins anew
	firstTapPlace = node->GetLocalPosition();
	if (isDoubleWanted && isSecond) {
		StopAllRoutines(); // the first one no longer counts by itself
		DoubleTap();
	} else if (isDoubleWanted) {
		MonoExtensions::InvokeSafe(this, &FocusActionHandle::SingleTap, timeBetweenTaps);
	} else if (!isSecond) { // a double tap counts as a single one where only that is wanted
		SingleTap();
	}
}

void FocusActionHandle::SingleTap() {
	UIFocusHelper::Instance()->OnClickFocus(focusIndex);
	AudioManager::PlaySoundBtn();
}

void FocusActionHandle::DoubleTap() {
	UIFocusHelper::Instance()->OnDoubleClickFocus(focusIndex);
	AudioManager::PlaySoundBtn();
}
