#pragma once

#include "engine/core/OfRun.h"

// A static variable with what the game remembers of a player only while it runs. It reads like a plain one, and goes back to its
// beginning at a logout, when other progress comes, and when the game closes:
//
//	static inline OfPlayer<int> countWinLevel;
//	static inline OfPlayer<int> idResPlaying{1}; // begins with 1
//	static inline OfPlayer<std::vector<int>> listBoughtEventIds;
//
// What stays whoever plays is an OfRun.
template <class T>
using OfPlayer = OfRun<T, Span::Player>;

class AnyOfPlayer {
public:
	// Resets all of them. Must be called before the events that tell of another player or other progress, since their listeners
	// already fetch things for the next one.
	static void ResetAll() { AnyOfRun::ResetAll(Span::Player); }
};
