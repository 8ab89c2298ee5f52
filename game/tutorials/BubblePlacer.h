#pragma once

#include "engine/values/Rect.h"

#include <vector>

class Text;

// Finds where a lesson's speech bubble hides the least of what the player is to read, to decide about or to touch. The lesson
// has a wish, but only the screen knows its shape, and what stands there now.
class BubblePlacer {
public:
	struct Place {
		Vector2 position; // in the world
		bool isBirdRight = false;
	};

	// Looks at all that can be seen below lessons: in the foremost popup, or in the scene when none is open.
	BubblePlacer();
	// The parts are the paper, the bird and what else is seen of the bubble, around its position and as for the wish.
	Place Find(std::vector<Rect> parts, const Place& wish) const;

private:
	// What it costs to hide a thing: for each square unit, and at all.
	struct Price {
		float unit;
		float once;
	};
	struct Thing {
		Rect rect;
		Price price;
	};

	void Keep(const Rect& rect, const Price& price);
	// With the rectangle around all parts. Stops counting at the limit.
	float Rate(const std::vector<Rect>& parts, const Rect& all, Vector2 position, float limit) const;

	std::vector<Thing> things;
};
