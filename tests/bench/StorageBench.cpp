#include "engine/storage/Preferences.h"
#include "tests/bench/Limit.h"
#include "tests/support/TestFolder.h"

// 10,000 values set in one frame and brought to the disk, as when a whole progress arrives from the server.
static void WritePreferences(benchmark::State& state) {
	TestFolder folder;
	Preferences::Open(folder);
	std::vector<std::string> keys;
	for (int i = 0; i < 10000; i++) {
		keys.push_back("DataRestaurant_" + std::to_string(i));
	}
	int round = 0;
	for (auto _ : state) {
		round++;
		for (const std::string& key : keys) {
			Preferences::SetInt(key, round);
		}
		Preferences::Commit();
	}
	SetLimit(state, 100);
	Preferences::Close();
}
BENCHMARK(WritePreferences);

// What a usual frame of play costs: a few values, one of them long.
static void WriteFrameOfPreferences(benchmark::State& state) {
	TestFolder folder;
	Preferences::Open(folder);
	int round = 0;
	for (auto _ : state) {
		round++;
		Preferences::SetInt("coins", round);
		Preferences::SetInt("level", round);
		Preferences::SetString("store_i", std::string(20000, char('a' + round % 26)));
		Preferences::Commit();
	}
	SetLimit(state, 0.2);
	Preferences::Close();
}
BENCHMARK(WriteFrameOfPreferences);
