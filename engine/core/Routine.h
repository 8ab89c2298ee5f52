#pragma once

#include "engine/core/Ref.h"

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <vector>

class Component;

// What a routine waits for. Made by the functions below and given to co_await.
struct Wait {
	enum Kind { Frame, GameTime, RealTime, Physics, FrameEnd, Condition };
	Kind kind = Frame;
	double seconds = 0;
	std::function<bool()> isDone = {};
};

inline Wait NextFrame() { return {Wait::Frame}; }
// Seconds of game time, which stands still when the time scale is 0. Zero seconds still cost one frame.
inline Wait Seconds(double seconds) { return {Wait::GameTime, seconds}; }
inline Wait RealSeconds(double seconds) { return {Wait::RealTime, seconds}; }
inline Wait PhysicsStep() { return {Wait::Physics}; }
inline Wait EndOfFrame() { return {Wait::FrameEnd}; }
// Asked once in each frame until it says true.
template <class Condition>
Wait Until(Condition&& isDone) {
	static_assert(std::is_lvalue_reference_v<Condition> || std::is_trivially_destructible_v<Condition>,
		"GCC 12 destroys a lambda that was written within a co_await twice: give it a name first");
	return {Wait::Condition, 0, std::forward<Condition>(isDone)};
}

// The end of something that others do, for a routine that waits for it. Give it to whoever calls back, whatever that says:
//
//	Signal isShown;
//	ShowGift(gift, isShown);
//	co_await isShown;
//
// Copies mean the same one.
class Signal {
public:
	template <class... Args>
	void operator()(const Args&...) const { *isGiven = true; }
	bool IsDone() const { return *isGiven; }

private:
	std::shared_ptr<bool> isGiven = std::make_shared<bool>(false);
};

// Work that goes on over several frames, written as one function:
//
//	Routine ShowPrice() {
//		co_await RealSeconds(0.2f);
//		txtPrice->SetText("...");
//	}
//
// Start it with Component::StartRoutine. It stops when the component is destroyed or its node is no longer active.
// While the node is held, the routine waits, and no second passes for it.
// A routine may wait for another one with co_await Other(). One that is never started does nothing.
class Routine {
public:
	struct promise_type {
		Wait wait;
		std::coroutine_handle<promise_type> inner; // the routine that this one waits for
		std::coroutine_handle<promise_type> outer;
		std::exception_ptr error;

		Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
		std::suspend_always initial_suspend() noexcept { return {}; }
		std::suspend_always final_suspend() noexcept { return {}; }
		void return_void() {}
		void unhandled_exception() { error = std::current_exception(); }

		std::suspend_always await_transform(Wait next) {
			wait = std::move(next);
			return {};
		}
		// Anything with IsDone(): a request, a load.
		template <class Operation>
			requires requires(Operation& operation) { operation->IsDone(); }
		std::suspend_always await_transform(Operation operation) {
			auto isDone = [operation] { return !operation || operation->IsDone(); };
			wait = Until(isDone);
			return {};
		}
		// Costs no frame when it was given already.
		struct Given;
		Given await_transform(Signal signal);
		struct Nested;
		Nested await_transform(Routine&& routine);
	};
	using Handle = std::coroutine_handle<promise_type>;

	Routine(Routine&& other) noexcept : handle(other.handle) { other.handle = nullptr; }
	~Routine();

private:
	friend class Routines;
	explicit Routine(Handle handle) : handle(handle) {}
	Handle handle;
};

struct Routine::promise_type::Given {
	bool isDone;
	bool await_ready() const { return isDone; }
	void await_suspend(Handle) const {}
	void await_resume() const {}
};

inline Routine::promise_type::Given Routine::promise_type::await_transform(Signal signal) {
	auto isDone = [signal] { return signal.IsDone(); };
	wait = Until(isDone);
	return {signal.IsDone()};
}

struct Routine::promise_type::Nested {
	Routine routine;
	bool await_ready() { return !routine.handle; }
	void await_suspend(Handle outer);
	void await_resume();
};

inline Routine::promise_type::Nested Routine::promise_type::await_transform(Routine&& routine) {
	return {std::move(routine)};
}

// A routine outlives the call that made it, so it must own its parameters. The first one may be a reference: in a member
// function it is the object.
template <class First, class... Args>
struct std::coroutine_traits<Routine, First, Args...> {
	static_assert(((!std::is_rvalue_reference_v<Args> && !std::is_const_v<std::remove_reference_t<Args>>) && ...),
		"a routine takes its parameters by value: a reference would be gone after the first wait");
	using promise_type = Routine::promise_type;
};

// A started routine. Copies mean the same one; it may outlive the routine.
class RoutineHandle {
public:
	RoutineHandle() = default;
	bool IsRunning() const;
	bool IsDone() const { return !IsRunning(); }
	// Ends the routine at once and frees its local variables. A routine may stop itself.
	void Stop();
	explicit operator bool() const { return IsRunning(); }
	bool operator==(const RoutineHandle& other) const { return run == other.run; }
	const RoutineHandle* operator->() const { return this; } // so that co_await takes it

private:
	friend class Routines;
	struct Run;
	std::shared_ptr<Run> run;
};

// The scheduler: keeps every started routine and steps it when its wait is over. Used by Component and the frame loop.
class Routines {
public:
	// Takes the first step at once.
	static RoutineHandle Start(Component* owner, Routine routine);
	// For a lambda with captures: keeps it alive as long as the routine that it makes.
	static RoutineHandle Start(Component* owner, std::function<Routine()> function);
	static void StopAll(const Component* owner);

	// Each steps the routines that wait for that moment of the frame.
	static void StepFrame();
	static void StepPhysics();
	static void StepFrameEnd();
	static size_t Count();

private:
	static RoutineHandle Begin(std::shared_ptr<RoutineHandle::Run> run);
	static void Step(const std::shared_ptr<RoutineHandle::Run>& run);
	static void StepAll(bool (*isMoment)(Wait::Kind));
	static void PassHeldTime(RoutineHandle::Run& run);
	static bool IsHeld(const RoutineHandle::Run& run);
	static bool IsDue(const RoutineHandle::Run& run);

	static std::vector<std::shared_ptr<RoutineHandle::Run>> all;
};
