#pragma once

#include "engine/values/Vector.h"

// Points on curves, for all that flies. A ratio t goes from 0 at the start to 1 at the end; beyond that the curve goes on.
class Bezier {
public:
	// A curve with one control point, which it bends towards.
	template <class Vector>
	static Vector Bezier2(Vector start, Vector control, Vector end, float t) {
		float rest = 1 - t;
		return start * (rest * rest) + control * (2 * t * rest) + end * (t * t);
	}
	// A curve that leaves towards one handle and arrives from the other.
	template <class Vector>
	static Vector Bezier3(Vector start, Vector startHandle, Vector endHandle, Vector end, float t) {
		Vector a = end - start + (startHandle - endHandle) * 3;
		Vector b = (start + endHandle) * 3 - startHandle * 6;
		Vector c = (startHandle - start) * 3;
		return ((a * t + b) * t + c) * t + start;
	}

	// The same kind of curve with the handles told from their ends.
	Vector3 p0; // start
	Vector3 p1; // from p0 to its handle
	Vector3 p2; // from p3 to its handle
	Vector3 p3; // end

	Bezier() = default;
	Bezier(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3) : p0(p0), p1(p1), p2(p2), p3(p3) {}
	Vector3 GetPointAtTime(float t) const { return Bezier3(p0, p0 + p1, p3 + p2, p3, t); }
};
