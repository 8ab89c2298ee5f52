#include "game/foundation/MonoExtensions.h"

Routine MonoExtensions::InvokeSafeRoutine(Action<> method, float delayInSeconds) {
	co_await RealSeconds(delayInSeconds);
	method();
}

Routine MonoExtensions::InvokeSafeRepeatingRoutine(Action<> method, float delayInSeconds, float repeatRateInSeconds) {
	co_await RealSeconds(delayInSeconds);
	while (true) {
		method();
		co_await RealSeconds(repeatRateInSeconds);
	}
}
