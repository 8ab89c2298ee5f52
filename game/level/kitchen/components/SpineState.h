#pragma once

#include "engine/core/Members.h"

#include <string>

// What a part of a kitchen item must be showing for a rule to hold. An empty name means anything.
struct SpineState {
	std::string name;
	bool isComplete = false; // its animation must be over
	RECORD(name, isComplete)

	// For the log.
	std::string ToString() const;
};

// What it is to show. An empty name means no change.
struct PlaySpine {
	std::string name;
	bool loop = false;
	RECORD(name, loop)
};
