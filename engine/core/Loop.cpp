#include "engine/core/Loop.h"

#include "engine/core/Node.h"
#include "engine/core/Scenes.h"
#include "engine/core/Time.h"

#include <algorithm>
#include <utility>
#include <vector>

constinit Listeners<> Loop::onHeld; // some listen before main runs

namespace {
	// Every component that was ever switched on, in that order. Empty places are closed at the frame's end.
	std::vector<Component*> listed;
	std::vector<Component*> toStart;
	std::vector<Ref<Node>> doomedNodes;
	std::vector<Ref<Component>> doomedComponents;
	// A component that has OnResize, and the size that it was told last.
	struct Sized {
		Component* component;
		Vector2 size;
	};
	std::vector<Sized> sized;
	void (*moments[Loop::MomentCount])() = {};
	double untakenPhysics = 0;
	bool isAppPaused = false;
	const int mostPhysicsSteps = 8; // in one frame: a slow frame must not make the next one slower
}

void Loop::Connect(Moment moment, void (*step)()) {
	moments[moment] = step;
}

void Loop::Run(Moment moment) {
	if (moments[moment]) {
		moments[moment]();
	}
}

void Loop::Step(double seconds) {
	Time::Advance(seconds);
	RunPhysics();
	Run(Input);
	RunStartsAndUpdates();
	Routines::StepFrame();
	Run(Tweens);
	RunResizes();
	Run(Draw);
	Routines::StepFrameEnd();
	DestroyDoomed();
	Run(End);
	Scenes::Step();
}

void Loop::List(Component* component) {
	if (!component->isStarted) {
		toStart.push_back(component);
	}
	if (!component->isListed) {
		component->isListed = true;
		listed.push_back(component);
		if (component->GetType().recipe.hasResize) {
			sized.push_back({component, {}});
		}
	}
}

void Loop::Unlist(Component* component) {
	std::replace(toStart.begin(), toStart.end(), component, static_cast<Component*>(nullptr));
	if (component->isListed) {
		std::replace(listed.begin(), listed.end(), component, static_cast<Component*>(nullptr));
		for (Sized& entry : sized) {
			if (entry.component == component) {
				entry.component = nullptr;
			}
		}
	}
}

template <class Function>
void Loop::ForEachOn(Function&& function) {
	for (size_t i = 0; i < listed.size(); i++) {
		Component* component = listed[i];
		if (component && component->isOn) {
			function(component);
		}
	}
}

void Loop::RunPhysics() {
	untakenPhysics += Time::delta;
	int steps = std::min(int(untakenPhysics / Time::physicsStep + 1e-6), mostPhysicsSteps);
	untakenPhysics = std::min(untakenPhysics - steps * Time::physicsStep, double(Time::physicsStep));
	for (int i = 0; i < steps; i++) {
		ForEachOn([](Component* component) {
			if (component->GetType().recipe.hasPhysicsStep && component->isStarted && !component->node->isHeldInTree) {
				Guard(component->GetType().name, [&] { component->OnPhysicsStep(); });
			}
		});
		Routines::StepPhysics();
	}
}

void Loop::RunStartsAndUpdates() {
	for (size_t i = 0; i < toStart.size(); i++) {
		Component* component = toStart[i];
		if (component && component->isOn && !component->isStarted) {
			component->isStarted = true;
			Guard(component->GetType().name, [&] { component->OnStart(); });
		}
	}
	toStart.clear();
	ForEachOn([](Component* component) {
		if (component->GetType().recipe.hasUpdate && component->isStarted && !component->node->isHeldInTree) {
			Guard(component->GetType().name, [&] { component->OnUpdate(); });
		}
	});
}

void Loop::RunResizes() {
	// A resize may lead to others; what is still left after a few rounds waits for the next frame.
	bool isDone = false;
	for (int round = 0; round < 4 && !isDone; round++) {
		isDone = true;
		for (size_t i = 0; i < sized.size(); i++) {
			Component* component = sized[i].component;
			if (component && component->isOn && !(sized[i].size == component->node->GetSize())) {
				sized[i].size = component->node->GetSize();
				isDone = false;
				Guard(component->GetType().name, [&] { component->OnResize(); });
			}
		}
	}
}

void Loop::ReportPause(bool isPaused) {
	isAppPaused = isPaused;
	ForEachOn([&](Component* component) { Guard(component->GetType().name, [&] { component->OnAppPause(isPaused); }); });
}

bool Loop::IsAppPaused() {
	return isAppPaused;
}

void Loop::ReportFocus(bool hasFocus) {
	ForEachOn([&](Component* component) { Guard(component->GetType().name, [&] { component->OnAppFocus(hasFocus); }); });
}

void Loop::ReportQuit() {
	ForEachOn([](Component* component) { Guard(component->GetType().name, [&] { component->OnAppQuit(); }); });
	isAppPaused = false; // tests start several games in one process, each in the foreground
}

void Loop::Doom(Node* node) {
	doomedNodes.emplace_back(node);
}

void Loop::Doom(Component* component) {
	doomedComponents.emplace_back(component);
}

void Loop::DestroyDoomed() {
	while (!doomedNodes.empty() || !doomedComponents.empty()) {
		auto nodes = std::exchange(doomedNodes, {});
		auto components = std::exchange(doomedComponents, {});
		for (const auto& component : components) {
			if (component) {
				component->node->End(component);
			}
		}
		for (const auto& node : nodes) {
			if (node) {
				node->End();
			}
		}
	}
	std::erase(listed, nullptr);
	std::erase(toStart, nullptr);
	std::erase_if(sized, [](const Sized& entry) { return !entry.component; });
}
