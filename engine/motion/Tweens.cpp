#include "engine/motion/Tweens.h"

#include "engine/core/Loop.h"
#include "engine/core/Time.h"

#include <algorithm>
#include <deque>
#include <utility>

namespace {
	// All places for tweens, used and free. A deque never moves them: a callback may start a tween while another is stepped.
	std::deque<TweenRun> runs;
	std::vector<uint32_t> freePlaces;
	std::vector<uint32_t> order; // the used places, in the order in which their tweens started
	uint32_t lastId = 0;
	const double tiny = 1e-5; // by so much, a sum of frame times may miss an end

	[[maybe_unused]] const bool isConnected = (Loop::Connect(Loop::Tweens, Tweens::Step), true);

	void Call(const Action<>& action) {
		if (action) {
			Guard("the callback of a tween", [&] { action(); });
		}
	}

	bool IsTargetGone(const TweenRun& run) {
		return (run.target.WasSet() && !run.target.IsAlive()) || run.call.IsOver();
	}

	bool IsHeld(const Object* object) {
		return object && object->IsHeldInTree();
	}

	// A sequence waits when any part of it must.
	bool IsHeld(const TweenRun& run) {
		return IsHeld(run.target.GetObject()) || IsHeld(run.owner.GetObject()) || IsHeld(run.call.GetOwner()) ||
			std::any_of(run.parts.begin(), run.parts.end(), [](const TweenRun::Part& part) {
				return part.isTween ? IsHeld(runs[part.place]) : IsHeld(part.call.GetOwner());
			});
	}

	bool IsLive(const TweenRun& run) {
		return run.id && !run.isOver && (!run.isPart || IsLive(runs[run.sequence]));
	}

	// The sequence that drives it, or itself.
	TweenRun& GetWhole(TweenRun& run) {
		return run.isPart ? GetWhole(runs[run.sequence]) : run;
	}
}

TweenRun::Numbers TweenRun::Between(float ratio) const {
	if (ratio == 1) {
		return to; // exactly
	}
	auto part = [&](float a, float b) { return a + (b - a) * ratio; };
	return {part(from.x, to.x), part(from.y, to.y), part(from.z, to.z), part(from.w, to.w)};
}

// --- places ---

TweenRun& Tweens::Take(uint32_t& place) {
	if (freePlaces.empty()) {
		freePlaces.push_back(uint32_t(runs.size()));
		runs.emplace_back();
	}
	place = freePlaces.back();
	freePlaces.pop_back();
	order.push_back(place);
	TweenRun& run = runs[place];
	run.id = ++lastId ? lastId : ++lastId;
	run.startedIn = Time::frame;
	return run;
}

void Tweens::Free(uint32_t place) {
	TweenRun ended = std::exchange(runs[place], TweenRun());
	freePlaces.push_back(place);
	for (const auto& part : ended.parts) {
		if (part.isTween) {
			Free(part.place);
		}
	}
}

void Tweens::FreeEnded() {
	// All are taken out of the order first, since a sequence frees its parts as well.
	std::vector<uint32_t> ended;
	std::erase_if(order, [&](uint32_t place) {
		if (runs[place].isPart) {
			return true; // goes with its sequence
		}
		if (runs[place].isOver) {
			ended.push_back(place);
		}
		return runs[place].isOver;
	});
	for (uint32_t place : ended) {
		Free(place);
	}
}

Tween Tweens::Start(const Object* target, const TweenRun::Motion& motion, TweenRun::Numbers to, float seconds) {
	if (!target) {
		return {};
	}
	Tween tween = StartFree(motion, seconds);
	TweenRun& run = *Find(tween);
	run.target = AnyRef(target);
	run.to = to;
	return tween;
}

Tween Tweens::StartFree(const TweenRun::Motion& motion, float seconds) {
	uint32_t place;
	TweenRun& run = Take(place);
	run.motion = &motion;
	run.seconds = std::max(0.f, seconds); // in this order also 0 for NaN, which callers get from 0 / 0
	return Tween(place, run.id);
}

TweenRun* Tweens::Find(Tween tween) {
	if (tween.id == 0) {
		return nullptr;
	}
	TweenRun& run = runs[tween.place];
	return run.id == tween.id && IsLive(run) ? &run : nullptr;
}

// --- time ---

void Tweens::Step() {
	size_t count = order.size(); // what starts now waits for the next frame
	for (size_t i = 0; i < count; i++) {
		TweenRun& run = runs[order[i]];
		if (!run.isOver && !run.isPart) {
			Step(run);
		}
	}
	FreeEnded();
}

void Tweens::Step(TweenRun& run) {
	if (IsTargetGone(run)) {
		run.isOver = true;
		return;
	}
	const bool isNew = run.startedIn == Time::frame;
	if (IsHeld(run) || (isNew && run.tag >= 0)) { // one with a tag begins in the next frame
		return;
	}
	const float seconds = isNew ? 0 : run.isRealTime ? Time::unscaledDelta : Time::delta;
	if (run.isPaused) {
		if (run.tag >= 0 && run.time < run.delay) { // with a tag, only its delay passes
			run.time = std::min(run.time + seconds, double(run.delay));
		}
		return;
	}
	if (seconds == 0 && run.hasBegun) {
		return;
	}
	Travel(run, run.time + seconds);
	if (!run.isOver && !run.IsEndless() && run.time >= run.GetLength() - tiny) {
		Finish(run);
	}
}

void Tweens::Travel(TweenRun& run, double time) {
	if (IsTargetGone(run)) {
		run.isOver = true;
		return;
	}
	run.time = time;
	double part = std::max(time - run.delay, 0.0);
	if (time < run.delay && !run.hasBegun) {
		return;
	}
	bool isAtEnd = !run.IsEndless() && time >= run.GetLength() - tiny;
	int64_t loop = isAtEnd ? std::max(run.loops, 1) - 1 : run.seconds > 0 ? int64_t(part / run.seconds) : 0;
	part = isAtEnd ? run.seconds : std::clamp(part - loop * double(run.seconds), 0.0, double(run.seconds));
	if (!Guard("a tween", [&] { Show(run, loop, part); })) {
		run.isOver = true; // or it would fail again in each frame
	}
	if (!run.isOver) {
		Call(run.onUpdate);
	}
}

void Tweens::Show(TweenRun& run, int64_t loop, double part) {
	if (!run.hasBegun) {
		run.hasBegun = true;
		run.motion->begin(run);
	}
	if (run.call) {
		while (run.loop < loop && !run.isOver) {
			run.loop++;
			Call(run.call);
		}
		return;
	}
	if (!run.parts.empty()) {
		TravelParts(run, loop, part);
		return;
	}
	float ratio = run.seconds > 0 ? float(part / run.seconds) : 1;
	if (run.isYoyo && loop % 2 == 1) {
		ratio = 1 - ratio;
	}
	if (ratio > 0 && ratio < 1) {
		ratio = run.ease(ratio);
	}
	run.motion->show(run, ratio);
}

void Tweens::Finish(TweenRun& run) {
	run.isOver = true;
	TellDone(run);
}

void Tweens::TellDone(TweenRun& run) {
	Call(run.call);
	Call(run.onComplete);
}

void Tweens::Kill(TweenRun& run, bool complete) {
	if (complete && !run.IsEndless() && !run.isCompleting) {
		run.isCompleting = true; // its callbacks may ask for the same
		Travel(run, run.GetLength());
		if (!run.isOver) {
			Finish(run);
		}
	}
	run.isOver = true;
}

void Tweens::Restart(TweenRun& run) {
	run.isPaused = false;
	run.startedIn = Time::frame;
	run.time = 0;
	Rewind(run);
}

// --- parts of a sequence ---

void Tweens::TravelParts(TweenRun& run, int64_t loop, double time) {
	// A late frame may pass several ends, and what is to be called there must be called.
	while (run.loop < loop) {
		GoOn(run, run.seconds);
		if (run.isOver) {
			return;
		}
		const int64_t next = run.loop + 1;
		Rewind(run);
		run.loop = next;
	}
	GoOn(run, time);
}

// Brings it back to its start, of a sequence the last part first. Calls nobody.
void Tweens::Rewind(TweenRun& run) {
	if (run.isOver || !run.hasBegun) {
		return;
	}
	run.loop = 0;
	if (run.parts.empty()) {
		Travel(run, 0);
	}
	for (size_t i = run.parts.size(); i-- > 0;) {
		run.parts[i].isDone = false;
		if (run.parts[i].isTween) {
			Rewind(runs[run.parts[i].place]);
		}
	}
}

void Tweens::GoOn(TweenRun& run, double time) {
	// By index: a callback may append more.
	for (size_t i = 0; i < run.parts.size() && !run.isOver; i++) {
		if (run.parts[i].start > time + tiny) {
			return;
		}
		if (run.parts[i].isDone) {
			continue;
		}
		if (run.parts[i].isTween) {
			MovePart(run, i, time);
		} else {
			run.parts[i].isDone = true;
			Call(run.parts[i].call);
		}
	}
}

void Tweens::MovePart(TweenRun& run, size_t index, double time) {
	auto& part = run.parts[index];
	TweenRun& tween = runs[part.place];
	double end = part.start + part.length;
	bool isAtEnd = time >= end - tiny;
	part.isDone = isAtEnd;
	if (!tween.isOver) {
		Travel(tween, isAtEnd ? part.length : time - part.start);
	}
	if (tween.isOver) {
		run.parts[index].isDone = true;
		run.isOver = run.isOver || !HasMore(run);
	} else if (isAtEnd && !run.isOver) {
		TellDone(tween);
	}
}

// Whether anything is left that can move.
bool Tweens::HasMore(const TweenRun& run) {
	bool isLastLoop = run.loops >= 0 && run.loop + 1 >= run.loops;
	return std::any_of(run.parts.begin(), run.parts.end(), [&](const TweenRun::Part& part) {
		return part.isTween && !(part.isDone && isLastLoop) && !runs[part.place].isOver && !IsTargetGone(runs[part.place]);
	});
}

// --- all of them ---

void Tweens::KillAll(const Object* target, bool complete) {
	for (size_t i = 0; i < runs.size(); i++) {
		TweenRun& run = runs[i];
		if (target && run.target.GetObject() == target && IsLive(run)) {
			Kill(complete ? GetWhole(run) : run, complete);
		}
	}
}

bool Tweens::IsTweening(const Object* target) {
	return target && std::any_of(runs.begin(), runs.end(), [&](const TweenRun& run) {
		return run.target.GetObject() == target && IsLive(run);
	});
}

void Tweens::ForEachTagged(const std::function<void(TweenRun& run)>& function) {
	for (size_t i = 0; i < order.size(); i++) {
		if (TweenRun& run = runs[order[i]]; run.tag >= 0 && IsLive(run)) {
			function(run);
		}
	}
}

void Tweens::Relieve(TweenRun& run) {
	for (size_t i = 0; i < runs.size(); i++) {
		TweenRun& other = runs[i];
		if (&other != &run && other.motion == run.motion && other.target.GetObject() == run.target.GetObject() &&
			other.hasBegun && !other.isPart && IsLive(other)) {
			Kill(other, true);
		}
	}
}

size_t Tweens::Count() {
	return std::count_if(order.begin(), order.end(), [](uint32_t place) { return !runs[place].isOver && !runs[place].isPart; });
}

void Tweens::Clear() {
	for (uint32_t place : order) {
		runs[place].isOver = true;
	}
}
