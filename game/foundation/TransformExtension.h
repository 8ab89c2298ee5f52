#pragma once

#include "engine/values/Random.h"

#include <optional>
#include <utility>
#include <vector>

namespace TransformExtension {
	// A generator for one shuffle. The same seed gives the same order each time; without a seed the order is a new one.
	RandomSource MakeSource(std::optional<int> seed);
	template <class T>
	void Shuffle(std::vector<T>& list, std::optional<int> seed = {}) {
		RandomSource source = MakeSource(seed);
		for (int n = int(list.size()); n > 1; n--) {
			std::swap(list[source.Range(0, n)], list[n - 1]);
		}
	}
}
