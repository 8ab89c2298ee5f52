#pragma once

#include "game/kitchen/ResourceFilesData.h"
#include "game/kitchen/TimerPackData.h"
#include "game/kitchen/components/ItemsFile.h"
#include "game/level/data/CustomerItemDataInRest.h"
#include "game/level/data/GameplayConfig.h"
#include "game/upgrades/UpgradeCfg.h"
#include "tools/restaurant/Line.h"

#include <map>
#include <string>

// Turns the texts of one folder of content/restaurants into the files that the game reads. docs/restaurants.md has their
// language. Everything that is wrong raises an error with file and line.
class Restaurant {
public:
	// The art is the folder with the packed atlases. The restaurant's own are called atlas1 and upgrade1, after its number.
	Restaurant(int number, const std::string& art);

	// A text in our language, or a JSON file that the game gets as it is.
	void Read(const std::string& file);
	// Below RuntimeData/Downloaded. Replaces what was there of this restaurant.
	void Write(const std::string& output);
	// For players whose game came without it: the folder Restaurant_1 in the output, with its pictures and skeletons.
	void WriteForDownload(const std::string& output);

private:
	struct Picture {
		std::string atlas;
		int looks = 0; // 2: there are "Grill#1" and "Grill#2", one for each upgrade. 0: only "Grill"
		Vector2 size;
	};

	void ReadPictures(const std::string& file, const std::string& atlas);
	const Picture& FindPicture(const Line& line, const std::string& name) const;

	void AddLine(Line& line);
	void AddItem(Line& line);
	void AddUpgrade(Line& line);
	void AddDish(Line& line);
	void AddGuests(Line& line);
	void AddLevel(Line& line);
	void CheckOrders(const Line& stage, const Gameplay::MenuDataRow& ordered, int level) const;

	// What the restaurant's own texts become, by the names of the files.
	std::map<std::string, std::string> MakeTables();
	// Those that the game gets as they are. Last, so that none can hide behind one that we make.
	void AddOtherFiles(std::map<std::string, std::string>& files) const;
	// What belongs to a bundle, below its folder.
	std::map<std::string, std::string> MakeDishes() const;
	std::vector<UpgradeData> FindIngredients(const ServeItemIngredients& dish) const;
	std::string MakeRecipes() const;
	std::map<std::string, std::string> MakeMovingItems(const std::string& skeletonFolder) const;
	static void WriteAll(const std::string& folder, const std::map<std::string, std::string>& texts);
	void CopyAtlas(const std::string& name, const std::string& folder) const;
	void CopySkeletons(const std::string& folder) const;

	const int number;
	const std::string art;
	const std::string atlas;
	const std::string upgradeAtlas;
	std::map<std::string, Picture> pictures;

	std::string layer; // of the items that follow
	ResourceFilesDataList resources;
	ItemsFile items;
	TimerPackDataList timers;
	UpgradeCfg upgrades{.priceBarSize = 216}; // as wide as a cell of the upgrade screen allows
	GameplayConfig config;
	CustomerItemDataInRest guests;
	std::vector<Line> levels;
	std::map<std::string, std::string> skeletons; // of the items that move, by their names
	std::map<std::string, std::string> texts;     // other files, by their names
};
