#include "engine/core/Routine.h"

#include "engine/core/Component.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"

#include <algorithm>
#include <utility>
#include <vector>

struct RoutineHandle::Run {
	Ref<Component> owner;
	std::function<Routine()> function;
	Routine routine;
	Routine::Handle current; // the innermost routine, which is the one that waits
	double deadline = 0;
	int startFrame = 0; // of the current wait
	bool isStepping = false;
	bool isOver = false;

	Run(Component* owner, Routine routine) : owner(owner), routine(std::move(routine)) {}
	void Free() { Routine ended = std::move(routine); }
};

// All routines in the order of their start. Ended ones stay in the list until the frame's end, since a step may stop others
// while the list is walked.
constinit std::vector<std::shared_ptr<RoutineHandle::Run>> Routines::all;

Routine::~Routine() {
	if (handle) {
		handle.destroy();
	}
}

void Routine::promise_type::Nested::await_suspend(Handle outer) {
	outer.promise().inner = routine.handle;
	routine.handle.promise().outer = outer;
}

void Routine::promise_type::Nested::await_resume() {
	if (routine.handle && routine.handle.promise().error) {
		std::rethrow_exception(routine.handle.promise().error);
	}
}

bool RoutineHandle::IsRunning() const {
	return run && !run->isOver;
}

void RoutineHandle::Stop() {
	if (!IsRunning()) {
		return;
	}
	auto kept = run;
	kept->isOver = true;
	// A routine that stops itself is still running its own code, so Step frees it afterwards.
	if (!kept->isStepping) {
		kept->Free();
	}
}

RoutineHandle Routines::Start(Component* owner, Routine routine) {
	return Begin(std::make_shared<RoutineHandle::Run>(owner, std::move(routine)));
}

RoutineHandle Routines::Start(Component* owner, std::function<Routine()> function) {
	auto kept = std::make_shared<RoutineHandle::Run>(owner, Routine(Routine::Handle()));
	kept->function = std::move(function);
	Routine made = kept->function();
	std::swap(kept->routine.handle, made.handle);
	return Begin(kept);
}

RoutineHandle Routines::Begin(std::shared_ptr<RoutineHandle::Run> run) {
	RoutineHandle handle;
	handle.run = run;
	run->current = run->routine.handle;
	run->isOver = !run->current;
	if (!run->isOver) {
		all.push_back(run);
		Step(run);
	}
	return handle;
}

void Routines::StopAll(const Component* owner) {
	for (size_t i = 0; i < all.size(); i++) {
		if (all[i]->owner.Get() == owner) {
			RoutineHandle handle;
			handle.run = all[i];
			handle.Stop();
		}
	}
}

// Runs until the next wait. A routine may begin another one and wait for it, and goes on when that has ended.
void Routines::Step(const std::shared_ptr<RoutineHandle::Run>& run) {
	std::exception_ptr error;
	run->isStepping = true;
	while (!run->isOver) {
		run->current.resume();
		Routine::promise_type& promise = run->current.promise();
		if (promise.inner) {
			run->current = std::exchange(promise.inner, nullptr);
		} else if (!run->current.done()) {
			double now = promise.wait.kind == Wait::RealTime ? Time::real : Time::now;
			run->deadline = now + promise.wait.seconds;
			run->startFrame = Time::frame;
			break;
		} else if (promise.outer) {
			run->current = promise.outer;
		} else {
			error = promise.error;
			run->isOver = true;
		}
	}
	run->isStepping = false;
	if (error) {
		Component* owner = run->owner;
		Guard(owner ? owner->Describe() : "routine", [&] { std::rethrow_exception(error); });
	}
	if (run->isOver) {
		run->Free();
	}
}

bool Routines::IsHeld(const RoutineHandle::Run& run) {
	return run.owner && run.owner->IsHeldInTree();
}

// For a routine that is held in this frame: its wait ends later by the frame's length.
void Routines::PassHeldTime(RoutineHandle::Run& run) {
	if (run.startFrame != Time::frame) {
		run.deadline += run.current.promise().wait.kind == Wait::RealTime ? Time::unscaledDelta : Time::delta;
	}
}

bool Routines::IsDue(const RoutineHandle::Run& run) {
	const Wait& wait = run.current.promise().wait;
	if (wait.kind == Wait::Physics || wait.kind == Wait::FrameEnd) {
		return true;
	}
	if (run.startFrame == Time::frame) {
		return false;
	}
	switch (wait.kind) {
		case Wait::GameTime: return Time::now >= run.deadline - 1e-9;
		case Wait::RealTime: return Time::real >= run.deadline - 1e-9;
		case Wait::Condition: {
			bool isDone = false;
			bool isFine = Guard("the condition of a routine", [&] { isDone = wait.isDone(); });
			return isDone || !isFine;
		}
		default: return true;
	}
}

void Routines::StepAll(bool (*isMoment)(Wait::Kind)) {
	size_t count = all.size();
	for (size_t i = 0; i < count; i++) {
		auto& run = *all[i];
		if (run.isOver || run.isStepping || !isMoment(run.current.promise().wait.kind)) {
			continue;
		}
		if (IsHeld(run)) {
			PassHeldTime(run);
			continue;
		}
		// The condition may stop the very routine that it belongs to, which is freed only after the answer.
		run.isStepping = true;
		bool isDue = IsDue(run);
		run.isStepping = false;
		if (run.isOver) {
			run.Free();
		} else if (isDue) {
			Step(std::shared_ptr(all[i]));
		}
	}
}

void Routines::StepFrame() {
	StepAll([](Wait::Kind kind) { return kind != Wait::Physics && kind != Wait::FrameEnd; });
}

void Routines::StepPhysics() {
	StepAll([](Wait::Kind kind) { return kind == Wait::Physics; });
}

void Routines::StepFrameEnd() {
	StepAll([](Wait::Kind kind) { return kind == Wait::FrameEnd; });
	std::erase_if(all, [](const auto& run) { return run->isOver && !run->isStepping; });
}

size_t Routines::Count() {
	return std::count_if(all.begin(), all.end(), [](const auto& run) { return !run->isOver; });
}
