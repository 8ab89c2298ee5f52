#pragma once

#include <benchmark/benchmark.h>

// What a measurement may take at most, each time, on the usual machine: some three times what it takes when nothing else runs. A
// slower machine gets more. ./bench prints it beside what it took, and fails when that was more.
inline void SetLimit(benchmark::State& state, double milliseconds) {
	state.counters["limit"] = milliseconds;
}
