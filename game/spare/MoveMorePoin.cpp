/*
 * Walks an object leg by leg through its points, each finished leg starting the next. After the
 * last point it is hidden, and the count returns to -1 for another round.
 */
#include "game/spare/MoveMorePoin.h"

#include "engine/core/Node.h"

REGISTER(MoveMorePoin)

void MoveMorePoin::OnStart() {
	countPoin = -1;
	objMove->SetActive(false);
	StepLater(_timeDelayStart);
}

void MoveMorePoin::StepLater(float seconds) {
	wait = Tween::DelayedCall(seconds, this, &MoveMorePoin::Step);
}

void MoveMorePoin::Step() {
	countPoin++;
	// Three points make two legs, so the walk ends at 2. The cast matters for an empty list, where
	// the unsigned size less one would wrap round.
	if (countPoin >= int(ListPoint.size()) - 1) {
		objMove->SetActive(false);
		countPoin = -1;
		StepLater(_timeDelayCall);
		return;
	}
	objMove->SetActive(true);
	objMove->SetLocalPosition(ListPoint[countPoin]);
	// ListTimeRun needs an entry for each leg, one fewer than the points, as at() throws beyond
	// its end.
	walk = Tween::MoveLocal(objMove, ListPoint[countPoin + 1], ListTimeRun.at(countPoin)).SetEase(Ease::Linear);
	walk.OnComplete(this, &MoveMorePoin::Step);
}

void MoveMorePoin::OnDestroy() {
	walk.Kill();
	wait.Kill();
}
