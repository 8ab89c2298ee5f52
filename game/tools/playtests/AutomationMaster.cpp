#include "game/tools/playtests/AutomationMaster.h"

#include "engine/core/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/UICamera.h"
#include "game/foundation/Logger.h"

namespace TestAutomation {
	REGISTER(AutomationMaster)

	AutomationMaster* AutomationMaster::Instance() {
		if (!_instance) {
			_instance = Scenes::FindComponent<AutomationMaster>();
		}
		return _instance.Get();
	}

	void AutomationMaster::OnCreate() {
		node->SurviveSceneChange();
	}

	void AutomationMaster::Register(const std::string&, const Test&) {}

	Routine AutomationMaster::LaunchTest(std::string) {
		co_return;
	}

	// --- waiting ---

	Routine AutomationMaster::WaitFor(std::function<bool()> condition, float intervalSecond, float timeout) {
		if (!condition) {
			Logger::Instance()->Test<AutomationMaster>("WaitFor condition == null");
			co_return;
		}
		for (float waited = 0; !condition();) {
			co_await Seconds(intervalSecond);
			waited += intervalSecond;
			if (timeout <= waited) {
				Logger::Instance()->Test<AutomationMaster>("WaitFor timeout");
				co_return;
			}
		}
	}

	Routine AutomationMaster::WaitForObject(const char* name) {
		std::function<bool()> isThere = [name] { return IsActiveVisibleAndInteractable(FindByName(name)); };
		Logger::Instance()->Test<AutomationMaster>("Wait {0}", name);
		co_await WaitFor(isThere, INTERVAL, TIMEOUT);
		Logger::Instance()->Test<AutomationMaster>("Finish Wait {0}", name);
	}

	Routine AutomationMaster::WaitAndClick(const char* name) {
		co_await WaitForObject(name);
		co_await Seconds(2);
		ClickButton(FindByName(name));
		Logger::Instance()->Test<AutomationMaster>("click {0}", name);
		co_await Seconds(2);
	}

	// --- touching ---

	void AutomationMaster::ClickButton(Node* target) {
		if (!target) {
			return;
		}
		if (Button* button = target->Get<Button>()) {
			button->CanInteract() ? button->Click() : button->onClick.Raise();
			return;
		}
		PointerEvent event;
		event.position = event.pressPosition = UICamera::ToScreen(target, target->GetRect().Center());
		event.target = target;
		for (Component* component : std::vector(target->GetComponents())) {
			if (auto* handler = dynamic_cast<TakesPress*>(component)) {
				handler->OnPointerDown(event);
			}
		}
	}

	bool AutomationMaster::IsActiveVisibleAndInteractable(const Node* target) {
		if (!target || !target->IsActiveInTree()) {
			return false;
		}
		const Control* control = target->Get<Control>();
		return !control || control->IsInteractable();
	}

	Node* AutomationMaster::FindByName(const std::string& name) {
		return Scenes::Find(name);
	}

	Node* AutomationMaster::FindByName(const std::string& name, const Node* parent) {
		for (Node* child : parent->GetChildren()) {
			if (child->name == name) {
				return child;
			}
		}
		return nullptr;
	}
}
