#include "game/foundation/TransformExtension.h"

RandomSource TransformExtension::MakeSource(std::optional<int> seed) {
	return RandomSource(seed ? uint64_t(*seed) : Random::Shared().Next());
}
