/*
 * Starts tweens that carry a tag, and pauses, cancels or finds them by tag, target or id. New
 * tweens pass through Start, which checks the limit and sets a linear ease and the default tag;
 * setTag and setOnUpdate then look the run up again and change it. The set pausingTags links the
 * two sides: SetPaused changes it along with the running tweens, and setTag reads it.
 */
#include "game/ui/effects/Glissa.h"

#include "engine/core/Node.h"
#include "engine/core/OfRun.h"
#include "engine/motion/Tweens.h"

#include <cmath>
#include <set>

namespace {
	const int maxTweens = 1000; // more are a mistake, such as one started in each frame
	OfRun<std::set<TWEEN_TAG>> pausingTags;

	template <class Test>
	void CancelWhere(Test&& test) {
		Tweens::ForEachTagged([&](TweenRun& run) {
			if (test(run)) {
				Tweens::Kill(run, false);
			}
		});
	}

	// Pauses don't add up: a tag that is paused twice stands in the set once, and one resume frees
	// it.
	void SetPaused(TWEEN_TAG tag, bool isPaused) {
		Glissa::AddPausingTag(tag, isPaused);
		Tweens::ForEachTagged([&](TweenRun& run) {
			if (run.tag == int(tag)) {
				run.isPaused = isPaused;
			}
		});
	}

	GlissaDescr Start(Tween tween) {
		int count = 0;
		Tweens::ForEachTagged([&](TweenRun&) { count++; });
		// The new tween exists already, so it is killed before the throw; otherwise it would go on
		// without a caller who could stop it.
		if (count >= maxTweens) {
			tween.Kill();
			throw Error("Glissa - You have run out of available spaces for tweening. ");
		}
		GlissaDescr started = GlissaDescr(tween.SetEase(Ease::Linear)).setTag(TWEEN_TAG::TWEEN_TAG_COUNT);
		TweenRun* run = Tweens::Find(started);
		// The setTag above may have paused the run, if the default tag is paused. Then it isn't
		// moved to its end here.
		if (run && run->seconds == 0 && !run->isPaused) {
			Tweens::Travel(*run, 0); // what takes no time is seen at once
		}
		return started;
	}

	// There and back, less far each time.
	float Swing(float ratio) {
		// The factor 18.849556 is 6 pi, which makes three full swings, while 1 - ratio shrinks
		// them to nothing. A ratio of 0.25 gives sin(1.5 pi) * 0.75 = -0.75; a ratio of 1 gives 0,
		// so the tween ends at its start value.
		return std::sin(ratio * 18.849556f) * (1 - ratio);
	}

	// By GlissaType.
	const EaseFunction eases[] = {
		Ease::Linear, Ease::Linear, Ease::OutQuad, Ease::InQuad, Ease::InOutQuad, Ease::InCubic, Ease::OutCubic, Ease::InOutCubic,
		Ease::InQuart, Ease::OutQuart, Ease::InOutQuart, Ease::InQuint, Ease::OutQuint, Ease::InOutQuint, Ease::InSine, Ease::OutSine,
		Ease::InOutSine, Ease::InExpo, Ease::OutExpo, Ease::InOutExpo, Ease::InCirc, Ease::OutCirc, Ease::InOutCirc, Ease::InBounce,
		Ease::OutBounce, Ease::InOutBounce, Ease::InBack, Ease::OutBack, Ease::InOutBack, Ease::InElastic, Ease::OutElastic,
		Ease::InOutElastic, Ease::Spring, Swing, Swing,
	};
	// The enum's value is the index: easeOutQuad is 2 and finds Ease::OutQuad. A new ease before
	// once needs its entry at the same position, as this compares only the counts, not the order.
	static_assert(std::size(eases) == size_t(GlissaType::once));
}

// --- one tween ---

GlissaDescr GlissaDescr::setTag(TWEEN_TAG tag) const {
	if (TweenRun* run = Tweens::Find(*this)) {
		run->tag = int(tag);
		run->isPaused = pausingTags.contains(tag);
	}
	return *this;
}

GlissaDescr GlissaDescr::setEase(GlissaType easeType) const {
	return GlissaDescr(SetEase(easeType < GlissaType::once ? eases[int(easeType)] : Ease::Linear));
}

GlissaDescr GlissaDescr::setLoopPingPong(int loops) const {
	// One round is two loops, there and back, so 3 becomes 6.
	return GlissaDescr(SetLoops(loops > 0 ? loops * 2 : -1, TweenLoop::Yoyo));
}

GlissaDescr GlissaDescr::setOnUpdate(Action<float> callback) const {
	if (TweenRun* run = Tweens::Find(*this)) {
		// The owner is read before the callback is moved away below.
		run->owner = AnyRef(callback.GetOwner()); // while the owner is held, the tween waits
		// The limits are copied here, so later changes to the run's from and to don't reach the
		// callback. From 10 to 20, a ratio of 0.25 passes on 12.5.
		run->set = [from = run->from.x, to = run->to.x, callback = std::move(callback)](float ratio) {
			Guard("Glissa", [&] { callback(Lerp(from, to, ratio)); });
			return true;
		};
	}
	return *this;
}

// --- starting ---

GlissaDescr Glissa::delayedCall(float delayTime, Action<> callback) {
	return Start(Tween::DelayedCall(delayTime, std::move(callback)));
}

GlissaDescr Glissa::value(float from, float to, float time) {
	Tween tween = Tween::Value(from, to, time, {}); // setOnUpdate says who gets the number
	TweenRun* run = Tweens::Find(tween);
	// These are kept in the run because setOnUpdate takes its limits from there.
	run->from = from;
	run->to = to;
	return Start(tween);
}

GlissaDescr Glissa::value(Node* target, float from, float to, float time) {
	// The target is what lets cancel and isTweening find this tween by its object.
	return target ? GlissaDescr(value(from, to, time).SetTarget(target)) : GlissaDescr();
}

GlissaDescr Glissa::value(Node* target, Action<float> callback, float from, float to, float time) {
	return value(target, from, to, time).setOnUpdate(std::move(callback));
}

GlissaDescr Glissa::move(Node* target, Vector3 to, float time) {
	return Start(Tween::Move(target, to, time));
}

GlissaDescr Glissa::moveLocalY(Node* target, float to, float time) {
	return Start(Tween::MoveLocalY(target, to, time));
}

GlissaDescr Glissa::moveAnchorPositionY(Node* target, float to, float time) {
	return Start(Tween::MoveAnchoredY(target, to, time));
}

GlissaDescr Glissa::scale(Node* target, Vector3 to, float time) {
	return Start(Tween::Scale(target, to, time));
}

// --- stopping, pausing and asking ---

void Glissa::cancel(const Node* target) {
	// Null matches nothing; without this test it could match runs whose own target is null.
	CancelWhere([&](const TweenRun& run) { return target && run.target.GetObject() == target; });
}

void Glissa::cancel(int uniqueId) {
	CancelWhere([&](const TweenRun& run) { return int(run.id) == uniqueId; });
}

bool Glissa::isTweening(const Node* target) {
	bool isFound = false;
	Tweens::ForEachTagged([&](const TweenRun& run) { isFound |= target && run.target.GetObject() == target; });
	return isFound;
}

void Glissa::PauseAll(TWEEN_TAG tag) {
	SetPaused(tag, true);
}

void Glissa::ResumeAll(TWEEN_TAG tag) {
	SetPaused(tag, false);
}

void Glissa::CancelAll(TWEEN_TAG tag) {
	pausingTags.clear(); // or the next level would start frozen
	CancelWhere([&](const TweenRun& run) { return run.tag == int(tag); });
}

void Glissa::AddPausingTag(TWEEN_TAG tag, bool isAdd) {
	if (isAdd) {
		pausingTags.insert(tag);
	} else {
		pausingTags.erase(tag);
	}
}

// --- nothing calls these yet ---

GlissaDescr GlissaDescr::setLoopType(GlissaType loopType) const {
	bool isOnce = loopType == GlissaType::once;
	// Types other than once and pingPong, even an ease such as linear, start over at each end.
	return GlissaDescr(SetLoops(isOnce ? 1 : -1, loopType == GlissaType::pingPong ? TweenLoop::Yoyo : TweenLoop::Restart));
}

GlissaDescr Glissa::moveX(Node* target, float to, float time) {
	return Start(Tween::MoveX(target, to, time));
}

GlissaDescr Glissa::moveY(Node* target, float to, float time) {
	return Start(Tween::MoveY(target, to, time));
}
