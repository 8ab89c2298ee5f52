#pragma once

#include "engine/core/Action.h"
#include "game/foundation/SingletonPersistentStatic.h"

namespace QuillBarrow {
	// Runs routines for classes that are no components, and tells when the app pauses and goes on.
	class MonoManager : public SingletonPersistentStatic<MonoManager> {
	public:
		// Raises an error when there is no manager.
		static RoutineHandle RunCoroutine(Routine enumerator);

		// Raised with true when the app pauses or loses the focus, and with false when it is back.
		static inline Listeners<bool> DoOnPause;
		// The value with which DoOnPause was raised last.
		static bool IsPausing();
		// Raised when the app ends.
		static inline Listeners<> DoOnDestroy;

	protected:
		void OnAppPause(bool isPaused) override;
		void OnAppFocus(bool hasFocus) override;
		void OnDestroy() override;

	private:
		bool isPausing = false;

		COMPONENT(MonoManager, SingletonPersistentStatic<MonoManager>)

		// --- nothing calls these yet ---
	public:
		// Runs the routine that the function makes. Raises an error when there is no manager.
		static RoutineHandle RunCoroutine(std::function<Routine()> enumerator);
	};
}
