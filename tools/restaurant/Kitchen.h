#pragma once

#include "game/data/UpgradeCfg.h"
#include "game/level/data/GameplayConfig.h"
#include "game/level/kitchen/TimerPackData.h"
#include "tools/restaurant/Item.h"
#include "tools/restaurant/SkeletonFiles.h"

#include <deque>

// The items of a restaurant's kitchen, in the order of its text. They name each other, upgrades and dishes: once everything
// was read, Complete finds what doesn't exist.
class Kitchen {
public:
	Kitchen(const Pictures& pictures, const SkeletonFiles& skeletons) : pictures(pictures), skeletons(skeletons) {}

	void SetLayer(const std::string& name) { layer = name; } // of the items that follow
	void Add(Line& line);
	// Raises an error with file and line for the first thing that is named but doesn't exist.
	void Complete(const std::vector<UpgradeData>& upgrades, const std::vector<ServeItemIngredients>& dishes);

	const Item* Find(const std::string& name) const;
	bool Loops(const std::string& item, const std::string& state) const;
	// How many levels an upgrade has; 1 when there is none.
	int CountLevels(const std::string& upgrade) const;
	bool CanServe(const std::string& dish) const;

	// What the game reads. In a downloaded kitchen each item that moves has a bundle of its own.
	ResourceFilesDataList GetResources(const std::string& bundleOfMoving) const;
	ItemsFile GetItems() const;
	TimerPackDataList GetTimers() const;
	void AddSpeeds(GameplayConfig& config) const;
	// Of the items that move, by their names.
	std::map<std::string, std::string> GetSkeletons() const;

private:
	void Check(const Mention& mention, const std::vector<ServeItemIngredients>& dishes) const;
	void CheckItem(const Mention& mention) const;

	const Pictures& pictures;
	const SkeletonFiles& skeletons;
	std::string layer;
	std::deque<Item> items;
	std::map<std::string, int> levels;                     // of upgrades, how many
	std::map<std::string, std::set<std::string>> movements; // what items that move can do
};
