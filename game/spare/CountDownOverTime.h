#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/ui/WiredCall.h"
#include "engine/values/TimeSpan.h"
#include "game/foundation/TimeType.h"

#include <string>
#include <vector>

class Text;

namespace Nim::Tools {
	// A countdown with a fixed period that goes on while the game is closed, and tells how many periods passed meanwhile.
	class CountDownOverTime : public Component {
	public:
		Listeners<int> eventDoneCountDownTimeOut; // the whole periods that passed

		// Starts it, or takes it up where it is. What isn't given is as the template says.
		virtual void Init(const std::string& key = "", float time = -1, Utilities::TimeType type = Utilities::TimeType::None);
		// Runs for the time that had passed beyond the whole periods.
		virtual void RunRemainingTime();
		// A whole period from now on.
		virtual void ResetTime(float delay = 0);
		// One part of the time that is left; -1 for other units than days, hours, minutes and seconds.
		int GetTime(Utilities::TimeType type) const;

	protected:
		void OnUpdate() override;

	private:
		double GetPeriod() const;
		void TakeUp();
		Routine ResetLater(float delay);

		bool isSetEditor = false; // these two are for an editor, and change nothing in the game
		bool isShowText = false;
		std::string key;
		float timeInit = 0;
		Utilities::TimeType timeType = Utilities::TimeType::None; // of timeInit
		Ref<Text> txtShow; // may be missing
		std::vector<WiredCall> eventDoneCountDown; // at zero

		bool isDone = false;
		bool isRun = false;
		double countDownTime = 0; // seconds left
		double remainingTime = 0;
		TimeSpan stepTime; // since the end, as of the last start

		COMPONENT(CountDownOverTime, Component, isSetEditor, isShowText, key, timeInit, timeType, txtShow, eventDoneCountDown)
		OPERATIONS(Init, RunRemainingTime, ResetTime)
	};
}
