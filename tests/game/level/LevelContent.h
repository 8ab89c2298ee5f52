#pragma once

#include "engine/values/Format.h"
#include "engine/values/Random.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayDataManager.h"
#include "game/level/GameplayManager.h"
#include "tests/game/data/GameContent.h"

// A game whose restaurants serve coffee and two kinds of burgers, in files like those of the real ones.
class LevelContent : public GameContent {
protected:
	void SetUp() override {
		GameContent::SetUp();
		Write(General("WholeConfigs"), "{}");
		Write(Restaurant("GameplayConfigs"), R"({"menuDataStructure": {
			"items": [{"id": "c", "serveNames": ["Coffee"]}, {"id": "b", "serveNames": ["Burger", "CheeseBurger"]}],
			"idsList": [{"items": ["c"]}, {"items": ["b"]}, {"items": ["c", "b"]}]}})");
	}

	static std::string General(const std::string& name) { return "content/resources/RuntimeData/Downloaded/General/" + name + ".json"; }
	static std::string Restaurant(const std::string& name) { return "content/resources/RuntimeData/Downloaded/Restaurant/Restaurant_1/" + name + ".json"; }

	static void Play(int restaurant, int level, int stage) {
		Gameplay::GameplayManager::CurrentRestaurant = restaurant;
		Gameplay::GameplayManager::CurrentLevel = level;
		Gameplay::GameplayManager::CurrentClass = stage;
		Gameplay::GameplayManager::IsEndless = stage < 1;
	}
	// All chance is the same again.
	static void SeedAll(int seed) {
		Random::Seed(seed);
		SecureRandom::Seed(seed);
	}

	Gameplay::ConfigsManager* const configs = Gameplay::ConfigsManager::Instance();
	Gameplay::GameplayDataManager* const levels = Gameplay::GameplayDataManager::Instance();
};
