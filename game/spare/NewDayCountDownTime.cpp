/*
 * Counts down to midnight and runs the wired calls when the stored day differs from today. The
 * check is made on enabling and, while the time is shown, whenever the count runs out.
 */
#include "game/spare/NewDayCountDownTime.h"

#include "engine/core/Node.h"
#include "engine/core/Time.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Text.h"
#include "engine/values/Clock.h"
#include "game/spare/StoredCountDown.h"

namespace Nim::Tools {
	REGISTER(NewDayCountDownTime)

	void NewDayCountDownTime::OnEnable() {
		FindTimeLeft();
		CheckNewDay();
	}

	void NewDayCountDownTime::FindTimeLeft() {
		// At 22:30 this gives 5400 seconds.
		timeTotal = (TimeSpan::FromDays(1) - Clock::Now().TimeOfDay()).TotalSeconds();
	}

	bool NewDayCountDownTime::CheckNewDay() {
		int today = Clock::Now().DayOfYear();
		if (Preferences::GetInt(Key) == today) {
			return false;
		}
		// Stored before the calls run, so a check made during them finds the day done.
		Preferences::SetInt(Key, today);
		WiredCall::RunAll(EventNewDay, node);
		return true;
	}

	void NewDayCountDownTime::OnUpdate() {
		if (!isShowTime || !txtShowTime) {
			return;
		}
		// If the frames ran ahead of the clock, the small rest is counted down and the check comes
		// again.
		if (timeTotal <= 0) {
			FindTimeLeft();
			CheckNewDay();
			return;
		}
		timeTotal -= Time::delta;
		txtShowTime->SetText(StoredCountDown::GetClockText(TimeSpan::FromSeconds(timeTotal)));
	}
}
