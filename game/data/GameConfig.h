#pragma once

#include "engine/core/Members.h"

#include <string>
#include <vector>

// Restaurants that share one background on the map.
struct CountryConfig {
	int Id = 0;
	std::string PrefabPath; // the background's template
	std::vector<int> Restaurants;
	RECORD(Id, PrefabPath, Restaurants)
};

// The countries of the world map. Every restaurant of the map must be in one.
class GameConfig {
public:
	std::vector<CountryConfig> Countries;

	static GameConfig* Instance();
	// Reads them. Called once at the start.
	void Load();
	// The first country that has the restaurant. Both raise an Error when there is none.
	int FindCountryByRestaurant(int restaurant) const;
	const CountryConfig& FindCountryById(int id) const;
};
