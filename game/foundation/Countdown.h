#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/values/Clock.h"

// Countdowns of one tag pause and stop together.
enum class COUNTDOWN_TAG {
	NONE,                       // of the player's own time, which goes on also while the device sleeps
	GAMEPLAY,                   // pauses with the level
	RUSH_HOUR_BOOST,            // the clock and the orders while the happy-hour booster holds them
	FOOD_BUBBLE_TUTORIAL_PAUSE, // from here on: held by a step of a tutorial
	CLOCK_TUTORIAL_PAUSE,
	HAPPY_HOUR_PAUSE,
	COMBO_PAUSE,
	COUNTDOWN_TAG_COUNT, // not started yet; in StopAll: all of them
};

namespace QuillBarrow {
	// Takes a number from a start to an end in even steps and tells each value: the level's clock, the combo window, the
	// patience of an order. The values follow real time, so that slow frames don't make it late.
	//
	//	Countdown clock{this};
	//	clock.Start(COUNTDOWN_TAG::GAMEPLAY, 120, 0, -1, 1, {this, &GameplayManager::ShowTime}, {this, &GameplayManager::OnTimeUp});
	//
	// It runs as a routine of its runner: it ends with it, and waits while that is held. Callbacks may stop it, start it anew or delete it.
	class Countdown {
	public:
		// Raises an error without a runner.
		explicit Countdown(Component* runner);
		~Countdown();
		Countdown(const Countdown&) = delete;
		Countdown& operator=(const Countdown&) = delete;

		// Tells the start value before it returns, unless the tag is paused. The end comes exactly once, then onFinish.
		// Does nothing but log when it is running already or the numbers make no sense.
		void Start(COUNTDOWN_TAG tag, int start, int end, int step, float interval, Action<int> onUpdate, Action<> onFinish = {});
		void Pause();
		void Resume();
		// Without calling onFinish.
		void Stop();
		// Counts from the start value again, from now on.
		void ResetCurrent();
		void SetStartValue(int value);
		// Also while it is paused.
		bool IsCountdowning() const;

		// The value told last.
		int Current = 0;
		COUNTDOWN_TAG GetTag() const { return tag; }
		// Pauses or resumes it, as the tag is.
		void SetTag(COUNTDOWN_TAG value);

		// Also holds for those that get the tag later.
		static void PauseAll(COUNTDOWN_TAG tag);
		static void ResumeAll(COUNTDOWN_TAG tag);
		// Begins or ends the pause of a tag. At its end the countdowns go over to another tag, unless that is NONE.
		static void AddPausingTag(COUNTDOWN_TAG pausetag, bool isAdd, COUNTDOWN_TAG recoverTagWhenRemovePausingTag = COUNTDOWN_TAG::NONE);
		// Ends the pauses of all tags, whichever is stopped.
		static void StopAll(COUNTDOWN_TAG tag = COUNTDOWN_TAG::COUNTDOWN_TAG_COUNT);
		// Forgets one that isn't running.
		static void Remove(Countdown* countdown);

	private:
		struct Run;
		// Empty when it can start with these.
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
	};
}
