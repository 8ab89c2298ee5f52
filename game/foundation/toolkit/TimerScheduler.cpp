#include "game/foundation/toolkit/TimerScheduler.h"

#include "engine/core/Node.h"
#include "engine/core/Time.h"

#include <algorithm>

REGISTER(TimerScheduler)

const Timer Timer::Invalid;

Timer Timer::Start(float timeSeconds, Action<> callback, bool loop) {
	TimerScheduler* scheduler = TimerScheduler::Instance();
	return scheduler ? scheduler->StartTimer(timeSeconds, std::move(callback), loop) : Invalid;
}

Timer Timer::StartNextFrame(Action<> callback) {
	TimerScheduler* scheduler = TimerScheduler::Instance();
	return scheduler ? scheduler->StartTimer(0, std::move(callback), false, true) : Invalid;
}

void Timer::Stop() {
	if (TimerScheduler* scheduler = TimerScheduler::Instance()) {
		scheduler->StopTimer(*this);
	}
	*this = Invalid;
}

bool Timer::IsActive() const {
	TimerScheduler* scheduler = Id == 0 ? nullptr : TimerScheduler::Instance();
	return scheduler && scheduler->IsTimerActive(*this);
}

TimerScheduler* TimerScheduler::Instance() {
	if (!_instance && !_applicationIsQuitting) {
		Node::Create("TimerScheduler")->Add<TimerScheduler>();
	}
	return _instance;
}

void TimerScheduler::OnCreate() {
	if (_instance) {
		node->Destroy();
		return;
	}
	_instance = this;
	_applicationIsQuitting = false;
	node->SurviveSceneChange();
}

void TimerScheduler::OnDestroy() {
	if (_instance.Get() == this) {
		_instance = nullptr;
		_applicationIsQuitting = true;
	}
}

void TimerScheduler::OnAppQuit() {
	node->Destroy();
}

bool TimerScheduler::HasKeyTimePassed(int keyTime) {
	return GetKeyTime(Time::now) >= keyTime;
}

Timer TimerScheduler::StartTimer(float timeSeconds, Action<> callback, bool loop, bool deferred) {
	TimerData timer{std::move(callback), timeSeconds, loop, nextTimerId++};
	if (deferred) {
		deferredTimers.push_back(timer);
	} else {
		AddTimer(timer);
	}
	SetEnabled(true);
	return {timer.Id};
}

void TimerScheduler::AddTimer(const TimerData& timer) {
	int keyTime = GetKeyTime(Time::now + timer.Duration);
	timers.Push(keyTime, timer);
	activeTimers.push_back({timer.Id, keyTime});
}

// Starts a repeating timer again. One that is due again at once waits for the next frame, since OnUpdate would never end.
void TimerScheduler::Repeat(const TimerData& timer) {
	if (HasKeyTimePassed(GetKeyTime(Time::now + timer.Duration))) {
		deferredTimers.push_back(timer);
	} else {
		AddTimer(timer);
	}
}

void TimerScheduler::OnUpdate() {
	while (timers.Count() > 0 && HasKeyTimePassed(timers.Top().first)) {
		TimerData timer = timers.Pop().second;
		std::erase_if(activeTimers, [&](const TimerIdPair& active) { return active.Id == timer.Id; });
		if (timer.Loop) {
			Repeat(timer);
		}
		timer.Callback();
	}
	for (const TimerData& timer : std::exchange(deferredTimers, {})) {
		AddTimer(timer);
	}
	if (timers.Count() == 0) {
		SetEnabled(false);
	}
}

void TimerScheduler::StopTimer(Timer timer) {
	auto active = std::find_if(activeTimers.begin(), activeTimers.end(), [&](const TimerIdPair& one) { return one.Id == timer.Id; });
	if (active == activeTimers.end()) {
		std::erase_if(deferredTimers, [&](const TimerData& one) { return one.Id == timer.Id; });
		return;
	}
	int keyTime = active->KeyTime;
	activeTimers.erase(active);
	timers.RemoveAtPriority(keyTime, [&](const TimerData& one) { return one.Id == timer.Id; });
}

bool TimerScheduler::IsTimerActive(Timer timer) const {
	auto isIt = [&](const auto& one) { return one.Id == timer.Id; };
	return std::any_of(activeTimers.begin(), activeTimers.end(), isIt) || std::any_of(deferredTimers.begin(), deferredTimers.end(), isIt);
}
