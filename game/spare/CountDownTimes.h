#pragma once

#include "engine/core/Component.h"
#include "engine/ui/WiredCall.h"
#include "engine/values/TimeSpan.h"
#include "game/foundation/TimeType.h"

#include <string>
#include <vector>

class Text;

namespace Nim::Tools {
	// One countdown of a list. Its end is remembered under its key, so that it goes on after a restart.
	struct CountDown {
		std::string keyName;
		Utilities::TimeType type = Utilities::TimeType::None; // of initTime
		bool runOffGame = false; // also while the game is closed
		float initTime = 0;
		Ref<Text> txtCountDownTime; // may be missing
		std::vector<WiredCall> DoneCountDown; // at zero

		bool isRun = false;
		bool isDone = false; // zero was reached and told
		double countDownTime = 0; // seconds left, and their parts as last shown
		int day = 0;
		int hours = 0;
		int minutes = 0;
		int seconds = 0;
		TimeSpan stepTime; // since the end, as of the last start; negative before it

		RECORD(keyName, type, runOffGame, initTime, txtCountDownTime, DoneCountDown)
	};

	// Countdowns that a template describes, in the game's time and by the device's clock. Start them with Init; numbers
	// outside of the list do nothing.
	class CountDownTimes : public Component {
	public:
		std::vector<CountDown> countDowns;

		virtual void CountDowUpdate();
		// Its remembered end has passed, whether it runs or not.
		virtual bool GetDoneWithIndex(int index);
		// Takes up all of them where they are, each a moment after the one before.
		virtual void Init(bool runOffGame = true);
		// Seconds in one of these units. A week counts as one second.
		virtual float GetTimeFactor(Utilities::TimeType type);
		// Lets all countdowns, or one, begin again.
		virtual void ResetAllTime(float delay = 0);
		virtual void ResetTime(int index);
		virtual void SetInitTime(int index, float time, Utilities::TimeType type = Utilities::TimeType::None);
		virtual void SetKeyName(int index, const std::string& name);
		virtual double GetCurrentTotalSeconds(int index);
		// Stops it and shows what is left.
		virtual void SetDone(int index);

	protected:
		void OnUpdate() override { CountDowUpdate(); }

	private:
		Routine Load(bool runOffGame);
		Routine ResetLater(float delay);
		bool Has(int index) const { return index >= 0 && index < int(countDowns.size()); }

		COMPONENT(CountDownTimes, Component, countDowns)
		OPERATIONS(Init, ResetAllTime)
	};
}
