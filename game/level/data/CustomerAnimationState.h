#pragma once

#include "engine/core/Members.h"

#include <optional>
#include <string>

// The animations of a customer's skeleton. The "switching" ones lead over to a new mood; without one the mood's own
// animation begins at once.
struct CustomerAnimationState {
	std::string walk;
	std::string idleSwitching;
	std::string idle;
	std::string sadSwitching;
	std::string sad;
	std::string angrySwitching;
	std::string angry;
	std::string happy;
	std::string walkAngry;
	RECORD(walk, idleSwitching, idle, sadSwitching, sad, angrySwitching, angry, happy, walkAngry)

	const std::string& GetIdleSwitching() const { return idleSwitching.empty() ? idle : idleSwitching; }
	const std::string& GetSadSwitching() const { return sadSwitching.empty() ? sad : sadSwitching; }
	const std::string& GetAngrySwitching() const { return angrySwitching.empty() ? angry : angrySwitching; }
};

// The animations of a single customer who has other ones.
struct OverrideCustomerAnimationState {
	std::string cusName;
	std::optional<CustomerAnimationState> state;
	RECORD(cusName, state)
};
