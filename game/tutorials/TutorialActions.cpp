#include "game/tutorials/TutorialActions.h"

#include "engine/core/Log.h"

#include <algorithm>

// Filled before the game starts, in any order.
static std::vector<TutorialActions::Entry>& GetAll() {
	static std::vector<TutorialActions::Entry> all;
	return all;
}

static const TutorialActions::Entry* FindEntry(unsigned taps, const std::string& name) {
	const auto& all = GetAll();
	auto found = std::ranges::find_if(all, [&](const auto& entry) { return entry.name == name && (entry.taps & taps) != 0; });
	return found == all.end() ? nullptr : &*found;
}

TutorialActions::TutorialActions(const std::vector<Entry>& entries) {
	for (const Entry& entry : entries) {
		if (FindEntry(entry.taps, entry.name)) {
			Log::Error(std::string("there are two actions for lessons called ") + entry.name);
		}
		GetAll().push_back(entry);
	}
}

Action<> TutorialActions::Find(Tap tap, const std::string& name) {
	const Entry* entry = FindEntry(tap, name);
	return entry ? Action<>(entry->run) : Action<>();
}
