#include "game/foundation/Utilities.Collections.h"

#include "engine/values/Random.h"

#include <cstring>
#include <limits>

namespace QuillBarrow {
	size_t Utilities::DrawFairly(size_t limit) {
		// Numbers from the last, incomplete round of the limit would make low results likelier, so they are drawn again.
		uint64_t end = std::numeric_limits<uint64_t>::max() / limit * limit;
		uint64_t number;
		do {
			std::memcpy(&number, SecureRandom::Bytes(sizeof(number)).data(), sizeof(number));
		} while (number >= end);
		return number % limit;
	}
}
