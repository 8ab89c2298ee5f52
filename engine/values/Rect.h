#pragma once

#include "engine/values/Vector.h"

// An upright rectangle: its lower left corner and its size.
struct Rect {
	float x = 0;
	float y = 0;
	float width = 0;
	float height = 0;

	Vector2 Min() const { return {x, y}; }
	Vector2 Max() const { return {x + width, y + height}; }
	Vector2 Center() const { return {x + width / 2, y + height / 2}; }
	Vector2 Size() const { return {width, height}; }
	bool Contains(Vector2 point) const {
		return point.x >= x && point.y >= y && point.x < x + width && point.y < y + height;
	}
	bool Overlaps(const Rect& other) const {
		return x < other.x + other.width && other.x < x + width && y < other.y + other.height && other.y < y + height;
	}
	bool operator==(const Rect& other) const { return Min() == other.Min() && Size() == other.Size(); }
};
