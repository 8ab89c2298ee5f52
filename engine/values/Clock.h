#pragma once

#include "engine/values/DateTime.h"

// The one source of all time: whoever needs the present asks here and never the system, so that tests and fast runs can
// drive every clock of the game by hand. The clocks of a frame are in engine/core/Time.h.
// The wall clock can be moved by the player; RealSeconds and SteadyNow can't.
namespace Clock {
	// What the device's clock shows.
	DateTime Now();
	DateTime UtcNow();
	// Midnight of the device's current day.
	DateTime Today();
	// Seconds since the game started. Goes on while the device sleeps, and never back.
	double RealSeconds();
	// Local time that doesn't follow changes of the device's clock made while the game runs.
	DateTime SteadyNow();

	// From now on time stands still and moves only by Advance. RealSeconds starts again at 0.
	void SetManual(DateTime start);
	void Advance(double seconds);
	// The same, as if the device slept meanwhile.
	void Sleep(double seconds);
	bool IsManual();
	// Changes only the wall clock, as a player does in the device's settings.
	void SetDeviceTime(DateTime time);
	// Back to the system's clocks.
	void UseSystem();
	// The system's clocks, but as if the game had been started at this date.
	void UseSystem(DateTime start);
}

// Measures real time. The time in which the device sleeps counts only when countsSleep is set. Starts at 0 and stopped.
class Stopwatch {
public:
	explicit Stopwatch(bool countsSleep = false) : countsSleep(countsSleep) {}

	void Start();
	// Keeps what was measured; Start goes on from there.
	void Stop();
	// Back to 0 and stopped.
	void Reset();
	void Restart();
	bool IsRunning() const { return isRunning; }
	double ElapsedSeconds() const;

private:
	double Now() const;

	bool countsSleep;
	bool isRunning = false;
	double startedAt = 0;
	double before = 0; // measured until the last Stop
};
