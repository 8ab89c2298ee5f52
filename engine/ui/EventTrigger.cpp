#include "engine/ui/EventTrigger.h"

#include <algorithm>

REGISTER(EventTrigger)

void EventTrigger::Add(TriggerKind kind, Action<const PointerEvent&> listener) {
	auto found = std::find_if(entries.begin(), entries.end(), [&](const Entry& entry) { return entry.kind == kind; });
	if (found == entries.end()) {
		found = entries.insert(entries.end(), Entry());
		found->kind = kind;
	}
	found->callback.Add(std::move(listener));
}

bool EventTrigger::Has(TriggerKind kind) const {
	return std::any_of(entries.begin(), entries.end(), [&](const Entry& entry) { return entry.kind == kind; });
}

void EventTrigger::Run(TriggerKind kind, const PointerEvent& event) {
	auto current = entries;
	for (const Entry& entry : current) {
		if (entry.kind == kind) {
			WiredCall::RunAll(entry.calls, node);
			entry.callback.Raise(event);
		}
	}
}
