#include "engine/ui/WiredCall.h"

#include "engine/core/Log.h"

static bool RunOn(const Node* node, const std::string& call) {
	auto components = node->GetComponents();
	for (Component* component : components) {
		if (const auto* operation = component->GetType().FindOperation(call)) {
			Guard(component->GetType().name, [&] { operation->call(component); });
			return true;
		}
	}
	return false;
}

void WiredCall::Run(Node* from) const {
	if (target.WasSet()) {
		if (target && !RunOn(target, call)) {
			Log::Error(from->GetPath() + " is wired to " + call + ", which " + target->name + " doesn't have");
		}
		return;
	}
	for (Node* node = from; node; node = node->GetParent()) {
		if (RunOn(node, call)) {
			return;
		}
	}
	Log::Error(from->GetPath() + " is wired to " + call + ", which nothing above it has");
}

void WiredCall::RunAll(const std::vector<WiredCall>& calls, Node* from) {
	auto current = calls;
	for (const WiredCall& call : current) {
		call.Run(from);
	}
}
