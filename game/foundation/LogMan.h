#pragma once

#include "game/foundation/SingletonPersistent.h"

#include <functional>
#include <thread>

namespace QuillBarrow {
	// Collects the errors that happen while a level is played, for the developer tools to copy.
	class LogMan : public SingletonPersistent<LogMan> {
	public:
		bool IsActive() const { return subscription != 0; }
		void SetIsActive(bool isActive);
		// All collected errors; empty when there are none.
		const std::string& Text() const { return builder; }

		// Describes the state of the game. The answer is written beside each error.
		std::function<std::string()> StateContentCmd;
		// Whether a level is being played. The level sets this function.
		static inline bool (*isInGameplay)() = [] { return false; };

	protected:
		void OnDestroy() override;

	private:
		void Collect(const LogMessage& message);

		std::vector<std::string> excludeConditions = {"atlasRequested wasn't listened"};
		std::string builder;
		int count = 0;
		int subscription = 0;
		std::thread::id mainThread;

		COMPONENT(LogMan, SingletonPersistent<LogMan>)
	};
}
