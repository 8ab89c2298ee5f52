#pragma once

#include "engine/core/Members.h"

#include <cmath>

// Positions, sizes and directions. Units are those of the 1920 x 1080 screen, y grows upwards.
// Equality forgives rounding errors of about 1e-5, so that a value that went through a sum still compares equal.

struct Vector2 {
	float x = 0;
	float y = 0;
	RECORD(x, y)

	constexpr Vector2() = default;
	constexpr Vector2(float x, float y) : x(x), y(y) {}

	constexpr Vector2 operator+(Vector2 other) const { return {x + other.x, y + other.y}; }
	constexpr Vector2 operator-(Vector2 other) const { return {x - other.x, y - other.y}; }
	constexpr Vector2 operator*(Vector2 other) const { return {x * other.x, y * other.y}; }
	constexpr Vector2 operator*(float factor) const { return {x * factor, y * factor}; }
	constexpr Vector2 operator/(float factor) const { return {x / factor, y / factor}; }
	constexpr Vector2 operator-() const { return {-x, -y}; }
	Vector2& operator+=(Vector2 other) { return *this = *this + other; }
	Vector2& operator-=(Vector2 other) { return *this = *this - other; }
	Vector2& operator*=(float factor) { return *this = *this * factor; }
	bool operator==(Vector2 other) const { return (*this - other).LengthSquared() < 1e-10f; }

	constexpr float LengthSquared() const { return x * x + y * y; }
	float Length() const { return std::sqrt(LengthSquared()); }
	// The vector of length 1 in this direction; zero stays zero.
	Vector2 Normalized() const {
		float length = Length();
		return length > 1e-5f ? *this / length : Vector2();
	}
};

struct Vector3 {
	float x = 0;
	float y = 0;
	float z = 0;
	RECORD(x, y, z)

	constexpr Vector3() = default;
	constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
	constexpr Vector3(Vector2 flat, float z = 0) : x(flat.x), y(flat.y), z(z) {}
	constexpr operator Vector2() const { return {x, y}; }

	constexpr Vector3 operator+(Vector3 other) const { return {x + other.x, y + other.y, z + other.z}; }
	constexpr Vector3 operator-(Vector3 other) const { return {x - other.x, y - other.y, z - other.z}; }
	constexpr Vector3 operator*(float factor) const { return {x * factor, y * factor, z * factor}; }
	constexpr Vector3 operator/(float factor) const { return {x / factor, y / factor, z / factor}; }
	constexpr Vector3 operator-() const { return {-x, -y, -z}; }
	Vector3& operator+=(Vector3 other) { return *this = *this + other; }
	Vector3& operator-=(Vector3 other) { return *this = *this - other; }
	Vector3& operator*=(float factor) { return *this = *this * factor; }
	bool operator==(Vector3 other) const { return (*this - other).LengthSquared() < 1e-10f; }

	constexpr float LengthSquared() const { return x * x + y * y + z * z; }
	float Length() const { return std::sqrt(LengthSquared()); }
	Vector3 Normalized() const {
		float length = Length();
		return length > 1e-5f ? *this / length : Vector3();
	}
};

template <class Value>
constexpr Value Lerp(Value from, Value to, float ratio) {
	return from + (to - from) * ratio;
}

inline float Distance(Vector3 a, Vector3 b) {
	return (a - b).Length();
}
