#pragma once

#include "engine/core/Component.h"

#include <string>

namespace TestAutomation {
	// Plays a newcomer's first three levels, with all lessons. The script command "playtest" starts it; nothing else does.
	class TestAutomationInitializer : public Component {
	public:
		Routine WaitStartTest();
		// One of the tests: "PlayGame". Raises an error when there is none of that name.
		Routine RunTest(std::string key);
		// Connected at start-up.
		static void AddCommand();

		COMPONENT(TestAutomationInitializer, Component)
	};
}
