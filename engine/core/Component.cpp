#include "engine/core/Component.h"

#include "engine/core/Loop.h"
#include "engine/core/Node.h"

void Component::SetEnabled(bool value) {
	if (enabled != value) {
		enabled = value;
		if (isCreated) { // otherwise Node::Sync looks at the flag when it creates the component
			node->Sync(this);
		}
	}
}

bool Component::IsHeldInTree() const {
	return node && node->IsHeldInTree();
}

void Component::Destroy() {
	if (!isDoomed) {
		isDoomed = true;
		Loop::Doom(this);
	}
}

RoutineHandle Component::StartRoutine(Routine routine) {
	if (!node->IsActiveInTree()) {
		Log::Error("Can't start a routine on " + Describe() + ": it is not active");
		return {};
	}
	return Routines::Start(this, std::move(routine));
}

RoutineHandle Component::StartRoutine(std::function<Routine()> function) {
	if (!node->IsActiveInTree()) {
		Log::Error("Can't start a routine on " + Describe() + ": it is not active");
		return {};
	}
	return Routines::Start(this, std::move(function));
}

void Component::StopAllRoutines() {
	Routines::StopAll(this);
}

std::string Component::Describe() const {
	return GetType().name + " at " + node->GetPath();
}
