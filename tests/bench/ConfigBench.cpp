#include "engine/core/Scenes.h"
#include "game/data/GameConfigManager.h"

#include <benchmark/benchmark.h>

// All tables that come with the game, as at each start. Limit: 50 ms.
static void ReadAllTables(benchmark::State& state) {
	Log::SetQuiet(true);
	auto* tables = Node::Create("GameConfigManager")->Add<GameConfigManager>();
	for (auto _ : state) {
		tables->LoadLocalCfg();
	}
	state.counters["limit_ms"] = 50;
	Scenes::Clear();
	Log::SetQuiet(false);
}
BENCHMARK(ReadAllTables)->Unit(benchmark::kMillisecond);
