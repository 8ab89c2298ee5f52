#include "game/spare/CountDownOverTime.h"

#include "engine/core/Node.h"
#include "engine/core/Time.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Text.h"
#include "engine/values/Format.h"
#include "game/spare/StoredCountDown.h"

using Nim::Utilities::TimeType;

namespace Nim::Tools {
	REGISTER(CountDownOverTime)

	void CountDownOverTime::OnUpdate() {
		if (!isRun) {
			return;
		}
		if (countDownTime <= 0) {
			if (!isDone) {
				isDone = true;
				isRun = false;
				WiredCall::RunAll(eventDoneCountDown, node);
			}
			return;
		}
		countDownTime -= Time::delta;
		TimeSpan left = TimeSpan::FromSeconds(countDownTime);
		if (txtShow) {
			txtShow->SetText(left.Days() > 0 ? Format("{0}d {1:D2}h {2:D2}\"", left.Days(), left.Hours(), left.Minutes())
				: StoredCountDown::GetClockText(left));
		}
	}

	double CountDownOverTime::GetPeriod() const {
		return timeInit * StoredCountDown::GetTimeFactor(timeType);
	}

	void CountDownOverTime::Init(const std::string& newKey, float time, TimeType newType) {
		key = newKey.empty() ? key : newKey;
		timeInit = time > 0 ? time : timeInit;
		timeType = newType != TimeType::None ? newType : timeType;
		if (key.empty()) {
			return;
		}
		if (!Preferences::HasKey(key)) {
			StoredCountDown::StoreEnd(key, GetPeriod());
		}
		isDone = false;
		isRun = true;
		TakeUp();
	}

	void CountDownOverTime::TakeUp() {
		stepTime = StoredCountDown::GetTimeSinceEnd(key);
		double late = stepTime.TotalSeconds();
		double period = GetPeriod();
		if (late <= 0) {
			countDownTime = -std::trunc(late);
		} else if (period > 0) {
			remainingTime = std::fmod(late, period); // before the event, since its listeners go on with it
			eventDoneCountDownTimeOut.Raise(int(late / period));
		}
	}

	void CountDownOverTime::RunRemainingTime() {
		countDownTime = remainingTime;
		StoredCountDown::StoreEnd(key, countDownTime);
	}

	void CountDownOverTime::ResetTime(float delay) {
		StartRoutine(ResetLater(delay));
	}

	Routine CountDownOverTime::ResetLater(float delay) {
		co_await Seconds(delay);
		countDownTime = GetPeriod();
		StoredCountDown::StoreEnd(key, countDownTime);
		if (txtShow) {
			txtShow->node->SetActive(true);
		}
		isDone = false;
		isRun = true;
	}

	int CountDownOverTime::GetTime(TimeType type) const {
		TimeSpan left = TimeSpan::FromSeconds(countDownTime);
		switch (type) {
			case TimeType::Day: return left.Days();
			case TimeType::Hours: return left.Hours();
			case TimeType::Minutes: return left.Minutes();
			case TimeType::Seconds: return left.Seconds();
			default: return -1;
		}
	}
}
