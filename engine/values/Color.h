#pragma once

#include "engine/core/Members.h"

#include <cstdint>

// A colour in bytes, as pixels and text files hold it.
struct Color32 {
	uint8_t r = 255;
	uint8_t g = 255;
	uint8_t b = 255;
	uint8_t a = 255;
	RECORD(r, g, b, a)

	constexpr bool operator==(const Color32&) const = default;
};

// A colour of four parts from 0 to 1.
struct Color {
	float r = 1;
	float g = 1;
	float b = 1;
	float a = 1;
	RECORD(r, g, b, a)

	constexpr Color() = default;
	constexpr Color(float r, float g, float b, float a = 1) : r(r), g(g), b(b), a(a) {}
	constexpr Color(Color32 bytes) : r(bytes.r / 255.f), g(bytes.g / 255.f), b(bytes.b / 255.f), a(bytes.a / 255.f) {}
	constexpr operator Color32() const { return {Byte(r), Byte(g), Byte(b), Byte(a)}; }

	constexpr Color operator+(Color other) const { return {r + other.r, g + other.g, b + other.b, a + other.a}; }
	constexpr Color operator-(Color other) const { return {r - other.r, g - other.g, b - other.b, a - other.a}; }
	constexpr Color operator*(float factor) const { return {r * factor, g * factor, b * factor, a * factor}; }
	constexpr Color operator*(Color other) const { return {r * other.r, g * other.g, b * other.b, a * other.a}; }
	constexpr bool operator==(const Color&) const = default;

	constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

private:
	static constexpr uint8_t Byte(float part) {
		return part <= 0 ? 0 : part >= 1 ? 255 : static_cast<uint8_t>(part * 255 + 0.5f);
	}
};
