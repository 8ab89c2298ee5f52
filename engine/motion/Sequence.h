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
// A tween is given with all its settings; from then on the sequence drives it. One whose target has been destroyed is
// left out, and once there is nothing left to move the whole sequence ends silently.
// Its parts ease by themselves, the sequence as a whole doesn't. On a yoyo's way back nobody is called.
class Sequence : public Tween {
public:
	static Sequence Create();

	Sequence Append(Tween tween) const;
	// Starts with the part that was appended last.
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
