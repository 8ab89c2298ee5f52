#include "game/spare/CountDownTimes.h"

#include "engine/core/Node.h"
#include "engine/core/Time.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Text.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/spare/StoredCountDown.h"

using Nim::Utilities::TimeType;

namespace Nim::Tools {
	REGISTER(CountDownTimes)

	static void SetTextActive(const CountDown& countDown, bool isActive) {
		if (countDown.txtCountDownTime) {
			countDown.txtCountDownTime->node->SetActive(isActive);
		}
	}

	static void ShowTime(CountDown& countDown) {
		TimeSpan left = TimeSpan::FromSeconds(countDown.countDownTime);
		countDown.day = left.Days();
		countDown.hours = left.Hours();
		countDown.minutes = left.Minutes();
		countDown.seconds = left.Seconds();
		if (countDown.txtCountDownTime) {
			countDown.txtCountDownTime->SetText(left.Days() > 0 ? Format("{0}d {1:D2}h", left.Days(), left.Hours()) : StoredCountDown::GetClockText(left));
		}
	}

	// Where a countdown that stands still while the game is closed keeps what is left of it, as a negative time.
	static std::string GetFrozenKey(const CountDown& countDown) {
		return countDown.keyName + "On";
	}

	static TimeSpan GetFrozenTime(const CountDown& countDown) {
		std::string text = Preferences::GetString(GetFrozenKey(countDown));
		auto time = TimeSpan::Parse(text);
		if (!time) {
			throw Error("\"" + text + "\" under " + GetFrozenKey(countDown) + " is no time span");
		}
		return *time;
	}

	void CountDownTimes::CountDowUpdate() {
		for (size_t i = 0; i < countDowns.size(); i++) {
			CountDown& countDown = countDowns[i];
			if (!countDown.isRun) {
				continue;
			}
			bool isOver = countDown.countDownTime <= 0 && !countDown.isDone;
			if (countDown.countDownTime > 0) {
				countDown.countDownTime -= Time::delta;
				ShowTime(countDown);
			} else if (isOver) {
				SetTextActive(countDown, false);
				countDown.isDone = true;
				countDown.isRun = false;
			}
			if (!countDown.runOffGame) {
				Preferences::SetString(GetFrozenKey(countDown), TimeSpan::FromSeconds(-countDown.countDownTime).ToText());
			}
			if (isOver) {
				WiredCall::RunAll(countDown.DoneCountDown, node); // last, since it may start the countdown anew
			}
		}
	}

	void CountDownTimes::Init(bool runOffGame) {
		StartRoutine(Load(runOffGame));
	}

	Routine CountDownTimes::Load(bool runOffGame) {
		for (size_t i = 0; i < countDowns.size(); i++) {
			if (!Preferences::HasKey(countDowns[i].keyName)) {
				ResetTime(int(i));
			}
			co_await Seconds(0.2);
			CountDown& countDown = countDowns.at(i);
			Log::Info(Format("{0} {1}", i, Preferences::GetString(countDown.keyName)));
			countDown.runOffGame = runOffGame;
			countDown.stepTime = StoredCountDown::GetTimeSinceEnd(countDown.keyName);
			if (!runOffGame) {
				if (!Preferences::HasKey(GetFrozenKey(countDown))) {
					Preferences::SetString(GetFrozenKey(countDown), countDown.stepTime.ToText());
				}
				countDown.stepTime = GetFrozenTime(countDown);
			}
			countDown.isDone = countDown.stepTime > TimeSpan();
			countDown.isRun = true;
			SetTextActive(countDown, !countDown.isDone);
			if (countDown.isDone) {
				WiredCall::RunAll(countDown.DoneCountDown, node);
			} else {
				countDown.countDownTime = -std::trunc(countDown.stepTime.TotalSeconds());
			}
		}
	}

	float CountDownTimes::GetTimeFactor(TimeType type) {
		return StoredCountDown::GetTimeFactor(type);
	}

	void CountDownTimes::ResetAllTime(float delay) {
		if (!countDowns.empty()) {
			StartRoutine(ResetLater(delay));
		}
	}

	Routine CountDownTimes::ResetLater(float delay) {
		co_await Seconds(delay);
		for (size_t i = 0; i < countDowns.size(); i++) {
			ResetTime(int(i));
			countDowns[i].isRun = true;
		}
	}

	void CountDownTimes::ResetTime(int index) {
		if (!Has(index)) {
			return;
		}
		CountDown& countDown = countDowns[index];
		countDown.countDownTime = countDown.initTime * GetTimeFactor(countDown.type);
		countDown.isDone = false;
		StoredCountDown::StoreEnd(countDown.keyName, countDown.countDownTime);
		SetTextActive(countDown, true);
	}

	bool CountDownTimes::GetDoneWithIndex(int index) {
		if (!Has(index)) {
			return false;
		}
		const CountDown& countDown = countDowns[index];
		return (countDown.runOffGame ? StoredCountDown::GetTimeSinceEnd(countDown.keyName) : GetFrozenTime(countDown)) > TimeSpan();
	}

	void CountDownTimes::SetInitTime(int index, float time, TimeType type) {
		if (Has(index)) {
			countDowns[index].initTime = time;
			countDowns[index].type = type != TimeType::None ? type : countDowns[index].type;
		}
	}

	void CountDownTimes::SetKeyName(int index, const std::string& name) {
		if (Has(index)) {
			countDowns[index].keyName = Strings::Trim(name);
		}
	}

	double CountDownTimes::GetCurrentTotalSeconds(int index) {
		if (!Has(index)) {
			return 0;
		}
		double left = std::trunc(countDowns[index].countDownTime);
		Log::Info(Format("{0} s = {1}", left, TimeSpan::FromSeconds(left)));
		return left;
	}

	void CountDownTimes::SetDone(int index) {
		if (Has(index)) {
			SetTextActive(countDowns[index], true);
			ShowTime(countDowns[index]);
			countDowns[index].isRun = false;
			countDowns[index].runOffGame = false;
		}
	}
}
