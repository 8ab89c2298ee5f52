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
	// The part that both rectangles share; its size is 0 when there is none.
	Rect Cut(const Rect& other) const {
		Vector2 min(x > other.x ? x : other.x, y > other.y ? y : other.y);
		Vector2 max(Max().x < other.Max().x ? Max().x : other.Max().x, Max().y < other.Max().y ? Max().y : other.Max().y);
		return {min.x, min.y, max.x > min.x ? max.x - min.x : 0, max.y > min.y ? max.y - min.y : 0};
	}
	bool operator==(const Rect& other) const { return Min() == other.Min() && Size() == other.Size(); }
};
