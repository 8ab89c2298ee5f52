#include "game/foundation/MonoManager.h"

REGISTER(QuillBarrow::MonoManager)

using QuillBarrow::MonoManager;

RoutineHandle MonoManager::RunCoroutine(Routine enumerator) {
	CheckInit();
	return Instance()->StartRoutine(std::move(enumerator));
}

bool MonoManager::IsPausing() {
	return IsInstanced() && Instance()->isPausing;
}

void MonoManager::OnAppPause(bool isPaused) {
	if (IsRegistered() && isPausing != isPaused) {
		isPausing = isPaused;
		DoOnPause.Raise(isPaused);
	}
}

void MonoManager::OnAppFocus(bool hasFocus) {
	OnAppPause(!hasFocus);
}

void MonoManager::OnDestroy() {
	if (IsRegistered()) {
		DoOnDestroy.Raise();
	}
}

// --- nothing calls these yet ---

RoutineHandle MonoManager::RunCoroutine(std::function<Routine()> enumerator) {
	CheckInit();
	return Instance()->StartRoutine(std::move(enumerator));
}
