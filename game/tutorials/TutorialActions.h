#pragma once

#include "engine/core/Action.h"

#include <string>
#include <vector>

// What taps in the lessons of the map do, by the names that their rows use. Each feature adds its own in the source file
// that can do it, so that lessons press the real buttons and know no screen:
//
//	static const TutorialActions mapActions({
//		{"upgrade_map", TutorialTap::FOCUS, [] { ... }},
//		{"speed_up_item", TutorialTap::ANY, [] { ... }},
//	});
//
// The lesson goes on by itself after them. They do nothing while their screen isn't there.
class TutorialActions {
public:
	// What the player taps. The same name may do one thing on the focus and another beside it.
	enum Tap : unsigned {
		FOCUS = 1,
		BUBBLE = 2,
		BACKGROUND = 4,
		BUTTON = 8, // one of the bubble's two answers
		BESIDE = BUBBLE | BACKGROUND,
		ANY = FOCUS | BESIDE,
	};
	struct Entry {
		const char* name;
		unsigned taps; // of Tap
		void (*run)();
	};
	explicit TutorialActions(const std::vector<Entry>& entries);

	// Empty when nobody has added it.
	static Action<> Find(Tap tap, const std::string& name);
};
using TutorialTap = TutorialActions::Tap;
