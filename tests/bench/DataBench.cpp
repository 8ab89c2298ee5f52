#include "game/data/DataManagerBase.h"
#include "game/data/DataSyncUtils.h"
#include "tests/bench/Limit.h"

// One value set in a store that holds 1,000, as after a year of play.
static void SetStoredValue(benchmark::State& state) {
	DataManagerBase store("bench");
	for (int i = 0; i < 1000; i++) {
		store.SetInt("boost_earn_" + std::to_string(i), i);
	}
	int value = 0;
	for (auto _ : state) {
		store.SetInt("boost_earn_500", value++);
	}
	SetLimit(state, 0.12);
	DataSyncUtils::ClearSyncDatas();
}
BENCHMARK(SetStoredValue);
