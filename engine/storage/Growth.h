#pragma once

#include "engine/values/OrderedMap.h"

#include <string>
#include <string_view>

// From which changes a state of something has grown, where copies of it are changed in several places: {"k3f9x2":12,"x81a0m":3}.
// Whoever changes a copy gives the change the next number under a name of their own. When two copies meet, one has all that the other has,
// or both have gone on. The game and its server compare a player's progress by it.
class Growth {
public:
	// What somebody with the right to do so has set by hand has a name that begins like this. It counts wherever it is missing.
	static constexpr std::string_view BY_HAND = "support";

	Growth() = default;
	// Reads what ToText has written. Anything else has grown from nothing.
	explicit Growth(const std::string& text);
	std::string ToText() const;

	void Add(const std::string& name);
	void Add(const Growth& other);
	// Whether this state has all that the other one has.
	bool Covers(const Growth& other) const;
	// The same for what was set by hand, and nothing else.
	bool CoversByHand(const Growth& other) const;
	bool operator==(const Growth& other) const { return Covers(other) && other.Covers(*this); }

private:
	int GetNumber(const std::string& name) const; // 0: none
	void Set(const std::string& name, int number);

	OrderedMap<std::string, int> changes; // the latest number of each name; the latest change comes last
};
