#pragma once

#include "game/level/data/MenuDataRow.h"
#include "game/level/data/SpecificScreenScaleData.h"
#include "game/level/kitchen/SpineTimescaleByItem.h"

#include <optional>

struct AtlasNameWithUpradeItemForSubfix {
	std::string atlasName;
	std::string upgradeItemName; // whose upgrade ends the picture's name; may be empty
	RECORD(atlasName, upgradeItemName)
};

struct ReplacedBubbleName {
	std::string finalBubbleName;
	std::string replacedName;
	RECORD(finalBubbleName, replacedName)
};

struct UpgradeNameForFoodIngredient {
	std::string upgradeName;
	bool includeInBubbleFilename = false; // its upgrade shows in the picture of the order
	RECORD(upgradeName, includeInBubbleFilename)
};

// What a dish is made of. It pays what its ingredients pay together.
struct ServeItemIngredients {
	std::string serveItemName;
	int toppingsNumber = 0;
	std::vector<UpgradeNameForFoodIngredient> upgradeNames;
	RECORD(serveItemName, toppingsNumber, upgradeNames)
};

struct NameConvention {
	std::string itemName;
	std::string upgradeName;
	RECORD(itemName, upgradeName)
};

// A restaurant's file "GameplayConfigs": its menu, and how its kitchen behaves in levels.
struct GameplayConfig {
	std::string dbVersion;
	bool hasMenu = false; // a button shows the recipes
	Gameplay::MenuDataStructure menuDataStructure;
	std::vector<AtlasNameWithUpradeItemForSubfix> bubbleAdditionSprites; // more pictures for orders
	std::vector<ReplacedBubbleName> replacedBubbleNames;
	std::vector<ServeItemIngredients> serveItemIngredients;
	std::vector<SpineTimescaleByItem> spineTimeScaleItems;
	std::optional<std::vector<SpineTimescaleByItem>> spineTimeScaleItems_Endless;
	std::vector<std::string> removeFlashFryEffectItems;
	std::vector<QuillBarrow::IntInt> tutorialLevels; // level and stage
	std::vector<std::string> launchEffectItems;      // jump one after the other when a level starts
	bool unlockEffectNoTut = false;                  // new items show themselves without a tutorial
	std::vector<std::string> unlockEffectNoTutExcludeItemNames;
	SpecificScreenScaleData screenScale;
	std::vector<NameConvention> nameConventions; // items that the upgrades call otherwise
	RECORD(dbVersion, hasMenu, menuDataStructure, bubbleAdditionSprites, replacedBubbleNames, serveItemIngredients, spineTimeScaleItems,
		spineTimeScaleItems_Endless, removeFlashFryEffectItems, tutorialLevels, launchEffectItems, unlockEffectNoTut,
		unlockEffectNoTutExcludeItemNames, screenScale, nameConventions)

	bool IsRemoveFlashFryEffectItem(const std::string& itemName) const;
};
