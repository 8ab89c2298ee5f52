#include "engine/ui/Layout.h"

#include "engine/core/Log.h"
#include "engine/core/Node.h"
#include "engine/ui/Graphic.h"

#include <algorithm>

REGISTER(LayoutElement)
REGISTER(LayoutController)

namespace {
	std::vector<LayoutController*>& Controllers() {
		static std::vector<LayoutController*> controllers;
		return controllers;
	}
	int workCount = 0;
	// A layout may change what another one depends on. What is still left after a few rounds waits for the next frame.
	const int mostRounds = 5;
}

void LayoutController::OnEnable() {
	Controllers().push_back(this);
	inputs[0] = inputs[1] = {};
}

void LayoutController::OnDisable() {
	std::erase(Controllers(), this);
}

bool LayoutController::IsNew(int axis, std::vector<float> numbers, const std::vector<Node*>& items) {
	Inputs& old = inputs[axis];
	auto isSame = [](const Ref<Node>& one, const Node* other) { return one.Get() == other; };
	if (numbers == old.numbers && std::equal(old.items.begin(), old.items.end(), items.begin(), items.end(), isSame)) {
		return false;
	}
	old.numbers = std::move(numbers);
	old.items.assign(items.begin(), items.end());
	workCount++;
	return true;
}

// Asked for every object of every layout in each frame, hence without a slow cast.
template <class T>
static T* As(Component* component) {
	return component->IsEnabled() && component->GetType().Is(T::type) ? static_cast<T*>(component) : nullptr;
}

bool Layout::IsIgnored(const Node* node) {
	for (Component* component : node->GetComponents()) {
		auto* element = As<LayoutElement>(component);
		if (element && element->ignoreLayout) {
			return true;
		}
	}
	return false;
}

Extent Layout::GetExtent(Node* node, int axis) {
	Extent extent;
	const LayoutElement* element = nullptr;
	for (Component* component : node->GetComponents()) {
		if (auto* graphic = As<Graphic>(component)) {
			Vector2 size = graphic->GetPreferredSize();
			extent.preferred = std::max(extent.preferred, axis == 0 ? size.x : size.y);
		} else if (auto* controller = As<LayoutController>(component)) {
			Extent own;
			if (controller->Measure(axis, own)) {
				extent = {std::max(extent.min, own.min), std::max(extent.preferred, own.preferred), std::max(extent.flexible, own.flexible)};
			}
		} else if (auto* found = As<LayoutElement>(component)) {
			element = found;
		}
	}
	if (element) {
		auto set = [](float& value, float wanted) { value = wanted >= 0 ? wanted : value; };
		set(extent.min, axis == 0 ? element->minWidth : element->minHeight);
		set(extent.preferred, axis == 0 ? element->preferredWidth : element->preferredHeight);
		set(extent.flexible, axis == 0 ? element->flexibleWidth : element->flexibleHeight);
	}
	extent.preferred = std::max(extent.preferred, extent.min);
	return extent;
}

// Widths first, since a text's height depends on its width; from the top down, since a layout sizes what is below it.
void Layout::Arrange(std::vector<LayoutController*> controllers) {
	for (LayoutController* controller : controllers) {
		controller->level = 0;
		for (const Node* node = controller->node; node; node = node->GetParent()) {
			controller->level++;
		}
	}
	std::stable_sort(controllers.begin(), controllers.end(), [](auto* a, auto* b) { return a->level < b->level; });
	for (int round = 0; round < mostRounds; round++) {
		int before = workCount;
		for (int axis : {0, 1}) {
			for (LayoutController* controller : controllers) {
				Guard(controller->GetType().name, [&] { controller->Arrange(axis); });
			}
		}
		if (workCount == before) {
			return;
		}
	}
}

void Layout::Rebuild(Node* node) {
	if (!node) {
		return;
	}
	// Also layouts that aren't active yet: a screen may ask for this while it is created.
	std::vector<LayoutController*> controllers = node->GetAllBelow<LayoutController>();
	std::erase_if(controllers, [](const LayoutController* controller) { return !controller->IsEnabled(); });
	for (LayoutController* controller : controllers) {
		controller->inputs[0] = controller->inputs[1] = {};
	}
	Arrange(std::move(controllers));
}

void Layout::Step() {
	Arrange(Controllers());
}

int Layout::GetWorkCount() {
	return workCount;
}
