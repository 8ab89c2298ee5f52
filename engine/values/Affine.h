#pragma once

#include "engine/values/Vector.h"

// A flat transformation: where a point of an object lands in its parent, in the world or on the screen.
struct Affine {
	Vector2 right = {1, 0}; // where a step along x leads
	Vector2 up = {0, 1};    // where a step along y leads
	Vector2 origin;

	static Affine Make(Vector2 position, float degrees, Vector2 scale) {
		float radians = degrees * 0.017453292f;
		float sine = degrees == 0 ? 0 : std::sin(radians);
		float cosine = degrees == 0 ? 1 : std::cos(radians);
		return {{cosine * scale.x, sine * scale.x}, {-sine * scale.y, cosine * scale.y}, position};
	}

	// This transformation applied after the other one: parent * child.
	Affine operator*(const Affine& child) const {
		return {Direction(child.right), Direction(child.up), Point(child.origin)};
	}
	Vector2 Point(Vector2 point) const { return Direction(point) + origin; }
	Vector2 Direction(Vector2 step) const { return right * step.x + up * step.y; }

	float Determinant() const { return right.x * up.y - right.y * up.x; }
	// The way back. A flattened transformation has none and gives all zeros.
	Affine Inverse() const {
		float size = Determinant();
		if (std::abs(size) < 1e-12f) {
			return {{0, 0}, {0, 0}, {0, 0}};
		}
		Affine back{Vector2(up.y, -right.y) / size, Vector2(-up.x, right.x) / size, {}};
		back.origin = -back.Direction(origin);
		return back;
	}
};
