#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/values/Clock.h"

// Countdowns of one tag pause and stop together.
enum class COUNTDOWN_TAG {
	NONE,                       // goes on also while the device sleeps
	GAMEPLAY,                   // pauses with the level
	RUSH_HOUR_BOOST,            // the clock and the orders while the happy-hour booster holds them
	FOOD_BUBBLE_TUTORIAL_PAUSE, // this and the following three: held by a step of a tutorial
	CLOCK_TUTORIAL_PAUSE,
	HAPPY_HOUR_PAUSE,
	COMBO_PAUSE,
	COUNTDOWN_TAG_COUNT, // the tag before the first start; for StopAll it means all tags
};

namespace QuillBarrow {
	// Takes a number from a start to an end in even steps and tells each value: the level's clock, the combo window, the
	// patience of an order. The values follow real time, so that slow frames don't make it late.
	//
	//	Countdown clock{this};
	//	clock.Start(COUNTDOWN_TAG::GAMEPLAY, 120, 0, -1, 1, {this, &GameplayManager::ShowTime}, {this, &GameplayManager::OnTimeUp});
	//
	// It runs as a routine of its runner, a component: it ends with the runner, and waits while the runner is held. Callbacks may
	// stop the countdown, start it anew or delete it.
	class Countdown {
	public:
		// Raises an error without a runner.
		explicit Countdown(Component* runner);
		~Countdown();
		Countdown(const Countdown&) = delete;
		Countdown& operator=(const Countdown&) = delete;

		// Calls onUpdate with the start value before it returns, unless the tag is paused. onUpdate gets the end exactly once, and then
		// comes onFinish. When the countdown is running already, or the numbers make no sense, it only logs an error.
		void Start(COUNTDOWN_TAG tag, int start, int end, int step, float interval, Action<int> onUpdate, Action<> onFinish = {});
		void Pause();
		void Resume();
		// Ends it without calling onFinish.
		void Stop();
		// Counts from the start value again, from now on.
		void ResetCurrent();
		// Call ResetCurrent, too: else the time that has passed is taken off this value again.
		void SetStartValue(int value);
		// Whether it has started and not ended. A paused one counts as well.
		bool IsCountdowning() const;

		// The present value.
		int Current = 0;
		// Gives it another tag, and pauses or resumes it as that tag is.
		void SetTag(COUNTDOWN_TAG value);

		// Pauses all countdowns of the tag, also those that get it later, until ResumeAll.
		static void PauseAll(COUNTDOWN_TAG tag);
		static void ResumeAll(COUNTDOWN_TAG tag);
		// Begins or ends the pause of a tag. At its end its countdowns get the other tag, unless that is NONE.
		static void AddPausingTag(COUNTDOWN_TAG pausetag, bool isAdd, COUNTDOWN_TAG recoverTagWhenRemovePausingTag = COUNTDOWN_TAG::NONE);
		// Stops the countdowns of a tag, or all. It also ends the pauses of all tags.
		static void StopAll(COUNTDOWN_TAG tag = COUNTDOWN_TAG::COUNTDOWN_TAG_COUNT);

	private:
		struct Run;
		// Why it can't start with these numbers; empty when it can.
		std::string FindFault(int start, int end, int step, float interval, const Action<int>& onUpdate) const;
		Routine Count(std::shared_ptr<Run> run);
		bool HasEnded(const Run& run) const;
		void UpdateStopwatch();
		static void FollowHolds();
		static const bool followsHolds;

		Ref<Component> runner;
		std::shared_ptr<Run> current; // empty when idle
		int startValue = 0;
		bool paused = false;
		COUNTDOWN_TAG tag = COUNTDOWN_TAG::COUNTDOWN_TAG_COUNT;
		Stopwatch stopwatch;

		// --- nothing calls these yet ---
	public:
		// The tag with which it was started, unless it got another one since.
		COUNTDOWN_TAG GetTag() const { return tag; }
		// PauseAll, ResumeAll and StopAll forget this countdown, unless it is running.
		static void Remove(Countdown* countdown);
	};
}
