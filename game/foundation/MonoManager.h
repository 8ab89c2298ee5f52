#pragma once

#include "engine/core/Action.h"
#include "game/foundation/SingletonPersistentStatic.h"

namespace QuillBarrow {
	// Runs the routines of those who are no components, and tells when the app pauses and goes on.
	class MonoManager : public SingletonPersistentStatic<MonoManager> {
	public:
		// Raises an error when there is no manager.
		static RoutineHandle RunCoroutine(Routine enumerator);
		static RoutineHandle RunCoroutine(std::function<Routine()> enumerator);

		// True when the app pauses or loses the focus, false when it is back. Told only when that changes.
		static inline Listeners<bool> DoOnPause;
		// What it told last.
		static bool IsPausing();
		// The app ends.
		static inline Listeners<> DoOnDestroy;

	protected:
		void OnAppPause(bool isPaused) override;
		void OnAppFocus(bool hasFocus) override;
		void OnDestroy() override;

	private:
		bool isPausing = false;

		COMPONENT(MonoManager, SingletonPersistentStatic<MonoManager>)
	};
}
