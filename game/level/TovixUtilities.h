#pragma once

#include "engine/storage/Json.h"
#include "game/foundation/RectTransformData.h"
#include "game/level/kitchen/ResourceFilesData.h"

#include <map>
#include <optional>

struct SpineTimescaleByItem;
struct UpgradeData;
struct UpgradeNameForFoodIngredient;

// Small helpers of the level: where its files lie and what they are called, and comparisons with the level being played.
// fromResources, isResources: of the content that came with the game, not of what was downloaded.
namespace Gameplay::TovixUtilities {
	// --- folders ---
	inline constexpr const char* RESTAURANT_RESOURCES_FOLDER_NAME = "Restaurant";
	inline constexpr const char* RESTAURANT_RESOURCE_FOLDER_PREFIX = "Restaurant_";
	inline constexpr const char* CUSTOMER_RESOURCES_FOLDER_NAME = "Customer";
	inline constexpr const char* GENERAL_RESOURCES_FOLDER_NAME = "General";
	inline constexpr const char* BUNDLES_FOLDER_NAME = "Bundles";
	inline constexpr const char* GAMEPLAY_FOLDER_NAME = "Gameplay";
	// The folders of the customers' bundles: the downloaded one and the built-in one.
	std::string CUSTOMER_BUNDLES_FOLDER_PATH();
	std::string CUSTOMER_BUNDLES_FOLDER_PATH_RESOURCES();
	// --- files ---
	inline constexpr const char* RESTAURANT_RESOURCE_FILES_DATAS_FILENAME = "Restaurant";
	inline constexpr const char* GENERAL_BUNLE_FILENAME = "GameplayGeneral";
	inline constexpr const char* GENERAL_MENU_BUNLE_FILENAME = "General-Menu";
	inline constexpr const char* TOUCH_GO_FILENAME = "TouchGo";
	inline constexpr const char* TIMER_FILENAME = "Timer";
	inline constexpr const char* GAMEPLAY_CONFIGS_FILENAME = "GameplayConfigs";
	inline constexpr const char* WHOLE_CONFIGS_FILENAME = "WholeConfigs";
	inline constexpr const char* CUSTOMERS_RESOURCE_FILES_DATAS_FILENAME = "Customers";
	inline constexpr const char* GAME_CUSTOMERS_RESOURCE_FILES_DATAS_FILENAME = "CustomersList";
	inline constexpr const char* DATA_EXTENSION = ".json";
	inline constexpr const char* IMAGE_EXTENSION = ".png";
	inline constexpr const char* PRE_NAME_FILE_iN_RESOURCES = "-bundle"; // behind the name of a built-in bundle
	inline constexpr const char* DATA_FILE_VERSION_FILENAME = "DataFileVersion";
	inline constexpr const char* DATA_FILE_FILENAME = "DataFile";
	inline constexpr const char* DATA_FILE_ENDLESS_FILENAME = "DataFileEndless";
	// --- objects of a level's scene ---
	inline constexpr const char* GO_NAME_BACKGROUND_ITEMS_BEHIND = "Background Items (Behind Customers)";
	inline constexpr const char* GO_NAME_CUSTOMERS_FATHER = "Customers";
	inline constexpr const char* GO_NAME_TIMERS_FATHER = "Timers";
	inline constexpr const char* SPRITE_NAME_TOUCH_AREA = "rect";
	inline constexpr const char* GO_NAME_TIMER = "Timer";

	// The folder of one restaurant. Downloaded files end with DATA_EXTENSION; built-in ones are named without it.
	std::string GetRestaurantFolderPath(int restaurant, bool withSeparator, bool fromResources);
	std::string GetRestaurantBundlePath(int restaurant, const std::string& name, bool fromResources);
	// The folder of what all restaurants share, and that of its bundles.
	std::string GetGeneralFolderPath(bool withSeparator, bool isResources);
	std::string GetGeneralBundleFolderPathWS(bool isResources);
	// The path of a bundle that all restaurants share: the downloaded or built-in one, whichever is in use.
	std::string GetGeneralBundlePath(const std::string& name);
	std::string GetCustomerFolderPath(bool withSeparator);
	// The content of a data file. Nothing when there is none.
	std::optional<std::string> ReadDataFile(const std::string& path, bool fromResources);
	// What a restaurant's kitchen, or all customers, are drawn from. Nothing when an entry is wrong; raises an error when
	// the file is missing or can't be read.
	std::optional<ResourceFilesDataList> LoadVersionFileWithValidate(int restaurant, bool fromResources, bool isCustomer);
	// Forgets one restaurant, or all with -1.
	template <class T>
	void DisposeDictionary(std::map<int, T>& items, int rest) {
		if (rest == -1) {
			items.clear();
		} else {
			items.erase(rest);
		}
	}

	// --- objects ---
	bool IsTouchAreaGo(const Node* go);
	bool IsSpineItem(const Node* go);
	// Makes the object a canvas of its own, which takes touches only with interactions.
	void CreateCanvas(Node* go, bool hasInteractions);

	// --- names of pictures ---
	// "#1" before the first upgrade, "#2" after it. The name is that of a kitchen item or of an upgrade.
	std::string GetSubfix(const std::string& name, bool isItemName);
	std::string GetSubfixedName(const std::string& itemName);
	std::string GetSubfixedName(const std::string& name, const std::string& upgradeIndexFromItemName);
	std::string GetSubfixedName(const std::string& name, const std::vector<UpgradeNameForFoodIngredient>& upgrades);

	// --- the level being played ---
	// Stages count before levels: stage 2 begins when all levels were played at stage 1.
	bool IsLowerOrEqualsCurrentLevel(int level, int stage);
	bool IsBiggerOrEqualsCurrentLevel(int level, int stage);
	bool IsCurrentEqualsLevel(int level, int stage);
	// A level is on the screen.
	bool IsInGameplay();

	// --- tables ---
	// How fast an item's animation runs at its present upgrade: 1 unless the list says otherwise. An override belongs to a
	// level instead; 0 is none.
	float GetTimescale(const std::vector<SpineTimescaleByItem>* data, const std::string& itemName, const std::string& animation, bool isOverride);
	// Null when there is none. The index begins with 0.
	const UpgradeData* GetUpgradeData(const std::vector<UpgradeData>& data, const std::string& configName, int upgradeIndex);

	// --- for developers ---
	struct PlayerPrefPair {
		enum class TheType : int { None, String, Int, Float };
		TheType Type = TheType::None;
		std::string Key;
		Json Value;
		RECORD(Type, Key, Value)
	};
	// Stores the preferences that the clipboard lists.
	void RestorePref();

	// --- nothing calls these yet ---
	// The folder of what all restaurants share, and that of its bundles: the downloaded or built-in one, whichever is in use.
	std::string GetGeneralFolderPath(bool withSeparator);
	std::string GetGeneralBundleFolderPathWS();
	// Raises an error without an object.
	QuillBarrow::RectTransformData GetRectTransformData(const Node* go);
	// The object's name ends with the sign.
	inline constexpr char GO_NAME_CUSTOMERS_OVER_POSITION_SIGN = '#';
	bool IsOverPositionCustomer(const Node* go);

	inline constexpr const char* GAMEPLAY_FILE_VERSION_FORMAT = "{0}/{1}/{2}v{3}";
	inline constexpr const char* HEAT_TIMER_FILENAME = "HeatTimer";
	inline constexpr const char* GO_NAME_HEAT_TIMERS_FATHER = "HeatTimers";
	inline constexpr const char* GO_NAME_HEAT_TIMER = "HeatTimer";
	inline constexpr const char* GO_NAME_SCREEN_SCALER = "Screen Scaler";
	inline constexpr const char* GO_NAME_SIZE_OF_SERVE_ITEM = "Size";
}
