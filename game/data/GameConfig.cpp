#include "game/data/GameConfig.h"

#include "engine/core/OfRun.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"

#include <algorithm>

GameConfig* GameConfig::Instance() {
	static OfRun<GameConfig> instance;
	return &instance;
}

void GameConfig::Load() {
	std::string file = Files::Resource("Configs/countries");
	if (file.empty()) {
		throw Error("The game has no list of countries");
	}
	Countries = Json::Read<std::vector<CountryConfig>>(Files::ReadText(file), file).value_or(std::vector<CountryConfig>());
}

int GameConfig::FindCountryByRestaurant(int restaurant) const {
	for (const CountryConfig& country : Countries) {
		if (std::find(country.Restaurants.begin(), country.Restaurants.end(), restaurant) != country.Restaurants.end()) {
			return country.Id;
		}
	}
	throw Error("Can not find country config for restaurant " + std::to_string(restaurant));
}

const CountryConfig& GameConfig::FindCountryById(int id) const {
	for (const CountryConfig& country : Countries) {
		if (country.Id == id) {
			return country;
		}
	}
	throw Error("Can not find config for country " + std::to_string(id));
}
