#include "engine/storage/Preferences.h"
#include "engine/ui/ListView.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/APILevelSupport.h"
#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/level/GameplayDataManager.h"
#include "game/level/GameplayManager.h"
#include "tests/bench/Limit.h"
#include "tests/support/TestFolder.h"
#include "tests/support/TestPopups.h"

namespace {
	// The diner as if it had thirty levels, all of them open and half of them won.
	class LongRestaurant {
	public:
		LongRestaurant() {
			Preferences::Open(folder);
			Node::Create("DataManager")->Add<DataManager>();
			Node::Create("configs")->Add<GameConfigManager>()->LoadLocalCfg();
			APIItemMapSupport::GetConfigureMap({{.id_map = 1, .num_level = 30, .unlock_data = {{30, 30, {}}}}});
			APIItemMapSupport::UpdateKeyUnlockForRest(1);
			Gameplay::GameplayManager::CurrentRestaurant = 1;
			for (int level = 1; level <= 15; level++) {
				DataManager::Instance()->SetLevelStage(1, level, 1 + level % 3);
			}
			DataManager::Instance()->SetRestaurantLevels(1, 15);
			APILevelSupport::GetListLevelRecoment();
			Open();
		}
		~LongRestaurant() {
			Scenes::Clear();
			Gameplay::GameplayDataManager::Instance()->Dispose(-1);
			Preferences::Close();
		}

		void Open() {
			list = Template::Get("Prefabs/UI/Map/MapLevels")->Clone(screen.canvas);
			screen.Step();
		}
		void Close() {
			list->Destroy();
			screen.Step();
		}

		TestFolder folder;
		TestPopups screen;
		Node* list = nullptr;
	};
}

// From the start of the map to the first frame with the list.
static void OpenLevelList(benchmark::State& state) {
	LongRestaurant restaurant;
	for (auto _ : state) {
		state.PauseTiming();
		restaurant.Close();
		state.ResumeTiming();
		restaurant.Open();
	}
	SetLimit(state, 1);
}
BENCHMARK(OpenLevelList);

// A frame in which it moves by a row, which is more than a finger does.
static void ScrollLevelList(benchmark::State& state) {
	LongRestaurant restaurant;
	auto* rows = restaurant.list->GetBelow<ListView>();
	int row = 0;
	for (auto _ : state) {
		rows->MoveTo(row = (row + 1) % 7);
		restaurant.screen.Step();
	}
	SetLimit(state, 0.13);
}
BENCHMARK(ScrollLevelList);
