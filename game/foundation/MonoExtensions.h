#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

// Calls a method later, or again and again, in real time. When the component is destroyed or its node switched off, no more
// calls come. The handle stops them earlier.
//
//	MonoExtensions::InvokeSafe(this, &UIToast::OnHide, 3);
//	refresh = MonoExtensions::InvokeRepeatingSafe(this, &UIOffer::ShowTimeLeft, 0, 1);    // first in the next frame
namespace MonoExtensions {
	Routine InvokeSafeRoutine(Action<> method, float delayInSeconds);
	Routine InvokeSafeRepeatingRoutine(Action<> method, float delayInSeconds, float repeatRateInSeconds);

	template <class Behavior, class Method>
	RoutineHandle InvokeSafe(Behavior* behavior, Method method, float delayInSeconds) {
		return behavior->StartRoutine(InvokeSafeRoutine(Action<>(behavior, method), delayInSeconds));
	}
	template <class Behavior, class Method>
	RoutineHandle InvokeRepeatingSafe(Behavior* behavior, Method method, float delayInSeconds, float repeatRateInSeconds) {
		return behavior->StartRoutine(InvokeSafeRepeatingRoutine(Action<>(behavior, method), delayInSeconds, repeatRateInSeconds));
	}
}
