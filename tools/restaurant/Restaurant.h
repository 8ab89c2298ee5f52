#pragma once

#include "game/level/data/CustomerItemDataInRest.h"
#include "game/level/data/DataFile.h"
#include "tools/restaurant/Kitchen.h"

#include <map>
#include <string>

// Turns the texts of one folder of content/restaurants into the files that the game reads. docs/restaurants.md has their
// language. Everything that is wrong raises an error with file and line.
class Restaurant {
public:
	// The art is the folder with the packed atlases. The restaurant's own are called atlas1 and upgrade1, after its number.
	// Its skeletons may have a folder of their own.
	Restaurant(int number, const std::string& art, const std::string& skeletons = {});

	// A text in our language, or a JSON file that the game gets as it is.
	void Read(const std::string& file);
	// Below RuntimeData/Downloaded. Replaces what was there of this restaurant.
	void Write(const std::string& output);
	// For players whose game came without it: the folder Restaurant_1 in the output, with its pictures and skeletons.
	void WriteForDownload(const std::string& output);

private:
	void AddLine(Line& line);
	void AddUpgrade(Line& line);
	void AddDish(Line& line);
	void AddOrder(Line& line);
	void AddGuests(Line& line);
	void AddLevel(Line& line);
	void CheckOrders(const Line& stage, const Gameplay::MenuDataRow& ordered, int level) const;
	void CheckNames() const;
	const std::vector<UpgradeData>& GetUpgrades() const;

	// What the restaurant's own texts become, by the names of the files. In a downloaded one each item that moves has a
	// bundle of its own.
	std::map<std::string, std::string> MakeTables(const std::string& bundleOfMoving);
	// Those that the game gets as they are. Last, so that none can hide behind one that we make.
	void AddOtherFiles(std::map<std::string, std::string>& files) const;
	// What belongs to a bundle, below its folder.
	std::map<std::string, std::string> MakeDishes() const;
	std::vector<UpgradeData> FindIngredients(const ServeItemIngredients& dish) const;
	std::string MakeRecipes() const;
	std::map<std::string, std::string> MakeMovingItems(const std::string& skeletonFolder) const;
	static void WriteAll(const std::string& folder, const std::map<std::string, std::string>& texts);
	void CopyAtlas(const std::string& name, const std::string& folder) const;

	const int number;
	const std::string art;
	const std::string atlas;
	const std::string upgradeAtlas;
	const SkeletonFiles skeletons;
	Pictures pictures;

	Kitchen kitchen;
	UpgradeCfg upgrades{.priceBarSize = 216}; // as wide as a cell of the upgrade screen allows
	GameplayConfig config;
	CustomerItemDataInRest guests;
	std::vector<Line> levels;
	DataFileEndless endless;
	std::map<std::string, std::string> texts;        // other files, by their names
	std::vector<std::pair<std::string, Line>> named; // dishes, upgrades and what jumps, with their lines
};
