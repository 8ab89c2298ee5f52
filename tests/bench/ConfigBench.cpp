#include "engine/core/Scenes.h"
#include "game/data/GameConfigManager.h"
#include "tests/bench/Limit.h"

// All tables that come with the game, as at each start.
static void ReadAllTables(benchmark::State& state) {
	auto* tables = Node::Create("GameConfigManager")->Add<GameConfigManager>();
	for (auto _ : state) {
		tables->LoadLocalCfg();
	}
	SetLimit(state, 20);
	Scenes::Clear();
}
BENCHMARK(ReadAllTables);
