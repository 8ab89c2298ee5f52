#pragma once

#include "engine/core/Component.h"

#include <functional>
#include <map>
#include <string>

namespace TestAutomation {
	// What play tests do and wait for: they find things on the screen by name and press them, whatever lies above.
	//
	//	co_await AutomationMaster::WaitForObject("btnPlay");
	//	AutomationMaster::ClickButton(AutomationMaster::FindByName("btnPlay"));
	//
	// Nothing here fails: the log tells each step, and a test that has waited too long goes on.
	class AutomationMaster : public Component {
	public:
		using Test = std::function<Routine()>;

		// Null when there is none.
		static AutomationMaster* Instance();
		void Initialize() {}
		// Does nothing: TestAutomationInitializer knows all tests, and their order.
		void Register(const std::string& key, const Test& func);
		Routine LaunchTest(std::string key);
		const std::map<std::string, Test>& GetTests() const { return _tests; }

		// Asks for the condition at each interval, until it holds or the timeout is over. Both are seconds of game time.
		static Routine WaitFor(std::function<bool()> condition, float intervalSecond, float timeout);
		// Waits until the object can be pressed, for 30 seconds at most.
		static Routine WaitForObject(const char* name);
		// The same, and presses it.
		static Routine WaitAndClick(const char* name);
		// Also a button that is switched off. Nothing without an object.
		static void ClickButton(Node* target);
		static bool IsActiveVisibleAndInteractable(const Node* target);
		// An active object anywhere, or the parent's own child. Null when there is none.
		static Node* FindByName(const std::string& name);
		static Node* FindByName(const std::string& name, const Node* parent);

		static constexpr float INTERVAL = 1;
		static constexpr float TIMEOUT = 30;

		COMPONENT(AutomationMaster, Component)

	protected:
		void OnCreate() override;

	private:
		static inline Ref<AutomationMaster> _instance;
		std::map<std::string, Test> _tests;
	};
}
