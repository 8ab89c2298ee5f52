#pragma once

#include <cstdint>
#include <string>

// A generator with a seed of its own. The same seed gives the same numbers on every device.
class RandomSource {
public:
	explicit RandomSource(uint64_t seed) : state(seed) {}

	void Seed(uint64_t seed) { state = seed; }
	// A number from 0 to 1, both included.
	float Value();
	// A number between these, both included.
	float Range(float from, float to);
	// A whole number from "from" to the one before "to"; "from" when both are equal.
	int Range(int from, int to);
	uint64_t Next();

private:
	uint64_t state;
};

// The game's one shared generator. Starts differently each time unless seeded. For the main thread only.
namespace Random {
	void Seed(uint64_t seed);
	float Value();
	float Range(float from, float to);
	int Range(int from, int to);
	RandomSource& Shared();
}

// Numbers that nobody can foresee: for shuffles that must be fair, and for everything secret.
namespace SecureRandom {
	uint8_t Byte();
	// So many random bytes.
	std::string Bytes(int count);
	// Makes the source foreseeable, for tests and repeatable runs, until UseSystem.
	void Seed(uint64_t seed);
	void UseSystem();
}
