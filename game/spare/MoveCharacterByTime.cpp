/*
 * Alternates between a straight walk and a pause in which the object is hidden; each one starts
 * the other. With the default times a walk begins every 20 seconds.
 */
#include "game/spare/MoveCharacterByTime.h"

#include "engine/core/Node.h"

REGISTER(MoveCharacterByTime)

void MoveCharacterByTime::OnEnable() {
	// A walk left from an earlier enabling must not go on beside the new one.
	walk.Kill();
	MoveLater(timeDelayStart);
}

void MoveCharacterByTime::MoveLater(float seconds) {
	wait.Kill();
	wait = Tween::DelayedCall(seconds, this, &MoveCharacterByTime::Move);
}

void MoveCharacterByTime::Move() {
	objMove->SetActive(true);
	objMove->SetLocalPosition(startPoin);
	walk = Tween::MoveLocal(objMove, endPoin, timeMove).SetEase(Ease::Linear).OnComplete(Action<>(this, [this] {
		objMove->SetActive(false);
		MoveLater(timeDelayCall);
	}));
}

void MoveCharacterByTime::OnDestroy() {
	walk.Kill();
	wait.Kill();
}
