#pragma once

#include "engine/values/Rect.h"

#include <vector>

// Finds the place where a lesson's speech bubble hides least of what the player should read or touch. The lesson's row names a
// wish, but what stands there depends on the screen's shape.
class BubblePlacer {
public:
	struct Place {
		Vector2 position; // in the world
		bool isBirdRight = false;
	};

	// Looks at what can be seen in the foremost popup, or in the scene when none is open.
	BubblePlacer();
	// The parts are the rectangles of the bubble's paper, bird and buttons, for a bubble at 0,0 with the bird as wished.
	Place Find(std::vector<Rect> parts, const Place& wish) const;

private:
	// What it costs to hide a thing: for each hidden square unit, and once in any case.
	struct Price {
		float unit;
		float once;
	};
	struct Thing {
		Rect rect;
		Price price;
	};

	void Keep(const Rect& rect, const Price& price);
	// The cost of a position. `all` is the rectangle around the parts. Stops counting at the limit.
	float Rate(const std::vector<Rect>& parts, const Rect& all, Vector2 position, float limit) const;

	std::vector<Thing> things;
};
