#pragma once

#include "engine/motion/Tween.h"

// Tweens, pauses and calls one after the other, run as one tween:
//
//	Sequence::Create()
//		.Append(Tween::Scale(node, 1.2f, 0.2f))
//		.Join(Tween::Fade(imgGlow, 1, 0.1f))        // together with the one before
//		.Append(Tween::Scale(node, 1, 0.1f))
//		.Wait(0.5f)
//		.Call(this, &CollectKey::OnArrived)
//		.OnComplete(...);
//
// Set everything on a tween before you add it: from then on the sequence drives it. A tween whose target has been destroyed
// is left out; once nothing is left to move, the whole sequence ends silently.
// Each tween keeps its ease, the sequence has none. Told to loop, it always begins anew from its start.
class Sequence : public Tween {
public:
	static Sequence Create();

	Sequence Append(Tween tween) const;
	// The tween starts together with the part that was appended last.
	Sequence Join(Tween tween) const;
	Sequence Wait(float seconds) const;
	Sequence Call(Action<> call) const;
	template <class Owner, class Operation>
	Sequence Call(Owner* owner, Operation operation) const {
		return Call(Action<>(owner, operation));
	}

private:
	explicit Sequence(Tween tween) : Tween(tween) {}
};
