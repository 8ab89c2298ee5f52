#include "game/foundation/Countdown.h"

#include "engine/core/Loop.h"
#include "engine/core/Node.h"
#include "engine/core/OfRun.h"
#include "engine/values/Format.h"

#include <algorithm>
#include <cmath>
#include <set>
#include <utility>

using QuillBarrow::Countdown;

namespace {
	std::vector<Countdown*> countdowns; // in the order of their start
	OfRun<std::set<COUNTDOWN_TAG>> pausingTags;
}

// From the program's start on: the stopwatches follow real time, and must be told when a node is held or let go.
const bool Countdown::followsHolds = (Loop::onHeld.Add(Countdown::FollowHolds), true);

// What Start was called with. The routine keeps it, and sees there that it was stopped even when the countdown is deleted.
struct Countdown::Run {
	int end;
	int step;
	float interval;
	Action<int> onUpdate;
	Action<> onFinish;
	RoutineHandle routine = {};
	bool isStarting = true; // its first update runs before there is a handle
	bool isOver = false;

	bool IsRunning() const { return isStarting || routine.IsRunning(); }
};

Countdown::Countdown(Component* runner) : runner(runner) {
	if (!runner) {
		throw Error("Runner is null!");
	}
}

Countdown::~Countdown() {
	Stop();
}

void Countdown::Start(COUNTDOWN_TAG tag, int start, int end, int step, float interval, Action<int> onUpdate, Action<> onFinish) {
	std::string fault = FindFault(start, end, step, interval, onUpdate);
	if (!fault.empty()) {
		Log::Error(fault);
		return;
	}
	Stop(); // cleans up after a run that has ended with its runner
	Current = startValue = start;
	stopwatch = Stopwatch(tag == COUNTDOWN_TAG::NONE);
	SetTag(tag);

	countdowns.push_back(this);
	auto run = std::make_shared<Run>(Run{end, step, interval, std::move(onUpdate), std::move(onFinish)});
	current = run;
	RoutineHandle routine = runner->StartRoutine(Count(run));
	if (run->isOver) { // the first onUpdate has stopped the countdown, or even deleted it
		return;
	}
	run->routine = routine;
	run->isStarting = false;
	if (!IsCountdowning()) { // its runner isn't active, or isn't any more
		Stop();
	}
}

std::string Countdown::FindFault(int start, int end, int step, float interval, const Action<int>& onUpdate) const {
	if (IsCountdowning()) {
		return "You must stop previous coutdown to start the new one! " + runner->node->name;
	}
	std::string numbers = Format("{0} {1} {2}", start, end, step);
	if (step == 0) {
		return "Params invalids - Step zero";
	}
	if ((int64_t(start) - end) % step != 0) {
		return "Params invalids - Not % " + numbers;
	}
	if (step > 0 && start >= end) {
		return "Params invalids - Overload bigger " + numbers;
	}
	if (step < 0 && start <= end) {
		return "Params invalids - Overload smaller " + numbers;
	}
	if (!onUpdate) {
		return "Params invalids - Update null";
	}
	if (interval <= 0) {
		return "Params invalids - Interval " + ToText(interval);
	}
	return runner ? "" : "Params invalids - Null";
}

Routine Countdown::Count(std::shared_ptr<Run> run) {
	while (!HasEnded(*run)) {
		if (paused) {
			co_await NextFrame();
			continue;
		}
		run->onUpdate(Current);
		if (run->isOver) {
			co_return;
		}
		// Each wait ends a little late, so the next one is as much shorter. Otherwise a value would be left out now and then.
		float done = float(stopwatch.ElapsedSeconds()) / run->interval;
		co_await Seconds(run->interval * (std::nearbyint(done) + 1 - done));
		float steps = std::nearbyint(float(stopwatch.ElapsedSeconds()) / run->interval);
		Current = startValue + run->step * int(steps);
	}
	while (paused) {
		co_await NextFrame();
	}
	run->onUpdate(run->end);
	if (!run->isOver) {
		run->onFinish();
	}
	if (!run->isOver) {
		Stop();
	}
}

bool Countdown::HasEnded(const Run& run) const {
	return run.step > 0 ? Current >= run.end : Current <= run.end;
}

void Countdown::Pause() {
	paused = true;
	UpdateStopwatch();
}

void Countdown::Resume() {
	paused = false;
	UpdateStopwatch();
}

void Countdown::UpdateStopwatch() {
	if (paused || (runner && runner->IsHeldInTree())) {
		stopwatch.Stop();
	} else {
		stopwatch.Start();
	}
}

void Countdown::FollowHolds() {
	for (Countdown* countdown : countdowns) {
		countdown->UpdateStopwatch();
	}
}

void Countdown::Stop() {
	std::erase(countdowns, this);
	if (auto run = std::exchange(current, nullptr)) {
		run->isOver = true;
		run->routine.Stop();
	}
}

void Countdown::ResetCurrent() {
	bool isRunning = stopwatch.IsRunning();
	stopwatch.Reset();
	if (isRunning) {
		stopwatch.Start();
	}
}

void Countdown::SetStartValue(int value) {
	Current = startValue = value;
}

bool Countdown::IsCountdowning() const {
	return current && current->IsRunning();
}

void Countdown::SetTag(COUNTDOWN_TAG value) {
	tag = value;
	if (pausingTags.contains(tag)) {
		Pause();
	} else {
		Resume();
	}
}

void Countdown::PauseAll(COUNTDOWN_TAG tag) {
	pausingTags.insert(tag);
	for (Countdown* countdown : countdowns) {
		if (countdown->tag == tag) {
			countdown->Pause();
		}
	}
}

void Countdown::ResumeAll(COUNTDOWN_TAG tag) {
	pausingTags.erase(tag);
	for (Countdown* countdown : countdowns) {
		if (countdown->tag == tag) {
			countdown->Resume();
		}
	}
}

void Countdown::AddPausingTag(COUNTDOWN_TAG pausetag, bool isAdd, COUNTDOWN_TAG recoverTagWhenRemovePausingTag) {
	if (isAdd == pausingTags.contains(pausetag)) {
		return;
	}
	if (isAdd) {
		PauseAll(pausetag);
		return;
	}
	pausingTags.erase(pausetag);
	COUNTDOWN_TAG next = recoverTagWhenRemovePausingTag == COUNTDOWN_TAG::NONE ? pausetag : recoverTagWhenRemovePausingTag;
	for (Countdown* countdown : countdowns) {
		if (countdown->tag == pausetag) {
			countdown->SetTag(next);
		}
	}
}

void Countdown::StopAll(COUNTDOWN_TAG tag) {
	pausingTags.clear();
	auto isMeant = [&](Countdown* countdown) { return tag == COUNTDOWN_TAG::COUNTDOWN_TAG_COUNT || countdown->tag == tag; };
	// Searches anew each time, since stopping one frees its callbacks, and these may own other countdowns.
	while (true) {
		auto next = std::find_if(countdowns.begin(), countdowns.end(), isMeant);
		if (next == countdowns.end()) {
			return;
		}
		(*next)->Stop();
	}
}

// --- nothing calls these yet ---

void Countdown::Remove(Countdown* countdown) {
	if (std::find(countdowns.begin(), countdowns.end(), countdown) == countdowns.end()) {
		return;
	}
	if (countdown->IsCountdowning()) {
		Log::Error("Please stop the countdown before removing it!");
		return;
	}
	std::erase(countdowns, countdown);
}
