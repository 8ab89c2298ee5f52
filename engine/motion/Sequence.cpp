#include "engine/motion/Sequence.h"

#include "engine/core/Log.h"
#include "engine/motion/Tweens.h"

#include <algorithm>

namespace {
	const TweenRun::Motion nothing = {[](TweenRun&) {}, [](TweenRun&, float) {}};

	void Add(TweenRun& sequence, double start, TweenRun::Part part) {
		part.start = start;
		sequence.lastStart = start;
		sequence.seconds = std::max(sequence.seconds, float(start + part.length));
		sequence.parts.push_back(std::move(part));
	}

	void AddTween(Sequence sequence, Tween tween, bool isJoined) {
		TweenRun* whole = Tweens::Find(sequence);
		TweenRun* run = Tweens::Find(tween);
		if (!whole || !run) {
			tween.Kill(); // without its sequence it must not run
			return;
		}
		if (run->isPart || run == whole) {
			Log::Error("A tween can't be in two sequences");
			return;
		}
		if (run->IsEndless()) {
			Log::Error("An endless tween can't be part of a sequence: it runs once");
			run->loops = 1;
		}
		run->isPart = true;
		run->sequence = Tweens::GetPlace(sequence);
		Add(*whole, isJoined ? whole->lastStart : whole->seconds, {0, run->GetLength(), true, Tweens::GetPlace(tween), {}});
	}
}

Sequence Sequence::Create() {
	return Sequence(Tweens::StartFree(nothing, 0));
}

Sequence Sequence::Append(Tween tween) const {
	AddTween(*this, tween, false);
	return *this;
}

Sequence Sequence::Join(Tween tween) const {
	AddTween(*this, tween, true);
	return *this;
}

Sequence Sequence::Wait(float seconds) const {
	if (TweenRun* run = Tweens::Find(*this)) {
		Add(*run, run->seconds, {0, std::max(seconds, 0.f), false, 0, {}});
	}
	return *this;
}

Sequence Sequence::Call(Action<> call) const {
	if (TweenRun* run = Tweens::Find(*this)) {
		Add(*run, run->seconds, {0, 0, false, 0, std::move(call)});
	}
	return *this;
}
