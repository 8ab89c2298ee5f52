#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "game/foundation/toolkit/PriorityQueue.h"

// A callback that comes after some seconds of game time, once or again and again:
//
//	Timer timer = Timer::Start(2, {this, &UIOffer::Refresh}, true);
//	timer.Stop();
struct Timer {
	int Id = 0; // 0: none

	static Timer Start(float timeSeconds, Action<> callback, bool loop = false);
	static Timer StartNextFrame(Action<> callback);
	void Stop();
	bool IsActive() const;
	bool operator==(const Timer&) const = default;
	static const Timer Invalid;
};

// Keeps all timers. The first one creates it.
class TimerScheduler : public Component {
	COMPONENT(TimerScheduler, Component)
public:
	// Null once the app is quitting.
	static TimerScheduler* Instance();

	// A deferred timer begins after this frame's other timers.
	Timer StartTimer(float timeSeconds, Action<> callback, bool loop = false, bool deferred = false);
	void StopTimer(Timer timer);
	bool IsTimerActive(Timer timer) const;

	// Game time in whole milliseconds.
	static int GetKeyTime(double time) { return int(time * 1000); }
	static bool HasKeyTimePassed(int keyTime);

protected:
	void OnCreate() override;
	void OnUpdate() override;
	void OnDestroy() override;
	void OnAppQuit() override;

private:
	struct TimerData {
		Action<> Callback;
		float Duration = 0;
		bool Loop = false;
		int Id = 0;
		bool operator==(const TimerData& other) const { return Id == other.Id; }
	};
	struct TimerIdPair {
		int Id;
		int KeyTime;
	};

	void AddTimer(const TimerData& timer);
	void Repeat(const TimerData& timer);

	PriorityQueue<int, TimerData> timers;
	std::vector<TimerData> deferredTimers;
	std::vector<TimerIdPair> activeTimers;
	int nextTimerId = 1;

	static inline Ref<TimerScheduler> _instance;
	static inline bool _applicationIsQuitting = false;
};
