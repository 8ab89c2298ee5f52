#pragma once

#include "engine/core/OfRun.h"
#include "game/foundation/SingletonTiny.h"
#include "game/level/data/DataFile.h"
#include "game/level/data/FoodOrder.h"

#include <map>
#include <memory>
#include <optional>

class HierachyItem;

namespace QuillBarrow {
	class SpineController;
}

namespace Gameplay {
	// The levels of each restaurant, as its files describe them: read when first asked for, and kept while the restaurant
	// is loaded. It also knows the rows of the stage being played, and makes up what its customers order.
	//
	//	const GameplayDataRow* row = GameplayDataManager::Instance()->GetGameplayData(1, 3, 1);   // null: no such stage
	//	GameplayDataManager::Instance()->GetCurrentGameplayDataRow()->winScore
	//
	// A missing or broken file raises an error that names it.
	class GameplayDataManager : public QuillBarrow::SingletonTiny<GameplayDataManager> {
	public:
		// What was read of one restaurant.
		struct Stuffs {
			Stuffs() = default;
			explicit Stuffs(const MenuDataStructure& structure);

			std::optional<DataFileVersion> dataVersion;
			std::shared_ptr<const DataFile> dataFile;
			std::shared_ptr<const DataFileEndless> dataFileEndless;
			std::map<std::string, std::string> defaultServeNames; // of the menu's items that are one dish

			// Raises an error when there is none.
			const std::string& GetDefaultName(const std::string& id) const;
		};

		// --- files ---
		// Reads the restaurant's levels, or while an endless level is being played its steps, unless they are there.
		bool CheckAndLoad(int rest);
		std::string Filepath(int rest) const;
		bool ResetAndLoad(int rest);
		// Forgets what was read of a restaurant, or with -1 of all. It is read again when next asked for.
		void Dispose(int rest);
		std::string GetGamePlayDBVersion() const;

		// --- rows ---
		// Null when there is no such stage. They live until Dispose.
		const GameplayDataRow* GetGameplayData(int restaurant, int level, int theClass);
		const GameplayDataRow* GetGameplayDataReplay(int restaurant, int level, int theClass);
		// A stage's goal and menu together.
		const DataRow* GetDataRow(int restaurant, int level, int theClass);
		const DataRow* GetDataRowReplay(int restaurant, int level, int theClass);
		// These two don't read the restaurant's file: call GetGameplayData first.
		const MenuDataRow* GetMenuDataRow(int restId, int level, int tier) const;
		const MenuDataRow* GetCurrentMenuDataRowReplay(int restaurant, int level, int theClass) const;
		// Logs the restaurant's stages that have this goal. For developers.
		void FindLevelMode(int rest, MODE_GAMEPLAY mode) const;
		// How many orders the stage has; -1 when there is no such stage.
		int GetCustomerNumber(int restaurant, int level, int theClass);
		static int GetCustomerNumber(const MenuDataRow& row) { return row.TotalCusByOrdersColumn(); }

		// --- the stage being played ---
		// Chooses the rows of the current stage or endless step. The custom row replaces the stage's own.
		void SetUpStage(const GameplayDataRow* customRow = nullptr);
		void BeginNextStep();
		// Null in an endless level, which has the third one instead. They stay until the next set-up.
		const GameplayDataRow* GetCurrentGameplayDataRow() const { return currentGameplayDataRow ? &*currentGameplayDataRow : nullptr; }
		const MenuDataRow* GetCurrentMenuDataRow() const { return currentMenuDataRow ? &*currentMenuDataRow : nullptr; }
		const GameplayDataRowEndless* GetCurrentGameplayDataRowEndless() const { return currentGameplayDataRowEndless ? &*currentGameplayDataRowEndless : nullptr; }
		// Instead of the files': for developers and tests.
		void SetCurrentRows(std::optional<GameplayDataRow> gameplay, std::optional<MenuDataRow> menu, std::optional<GameplayDataRowEndless> endless = {});
		// Whether an endless level has another step behind the current one.
		bool HasNextEndlessLevel() const;
		int GetTotalCusCurrentLevel() const;
		// The stage has a fixed number of orders of three dishes: when all orders come again, these have one dish less.
		bool NeedToKeepNumberOT3InLevelTime = false;
		// Gives a kitchen item, or without one all that the restaurant lists, the burning times of the endless steps.
		void UpdateTimeBurnInEndless(HierachyItem* item, QuillBarrow::SpineController* spineController);

		// --- orders (GameplayDataManager.Orders.cpp) ---
		// Chance comes from Random and SecureRandom: a test that seeds both knows the orders, unless there are more guests than orders.
		// An order for each customer of the current stage. The menu row replaces the stage's own.
		FoodOrders GenerateOrders(const MenuDataRow* menuDataRow = nullptr);
		FoodOrders GenerateOrders_Endless();
		// For stages with a clock: 50, to be served again and again. Nothing when the stage has a fixed number of customers.
		std::optional<FoodOrders> GenerateOrdersForLevelTime(const MenuDataRow& menuRow, const GameplayDataRow& gpRow, const MenuDataStructure& structure);
		// For stages whose menu row says how many orders have three dishes, or leaves that to chance.
		FoodOrders GenerateFinalOrdersWithNumberOfOT3(const MenuDataRow& menu, const GameplayDataRow& gp, const MenuDataStructure& structure);
		// For the others: the menu row has the shapes of all orders.
		FoodOrders GenerateOrders_OldCases(const MenuDataRow& data, const MenuDataStructure& dataStruct);
		// How many orders there are of one, two and three dishes.
		struct BubbleCounts {
			int ones = 0;
			int twos = 0;
			int threes = 0;
			bool operator==(const BubbleCounts&) const = default;
		};
		// Nothing when the dishes can't be shared out like that. With -1 the number of threes is left to chance.
		static std::optional<BubbleCounts> GetNumberOfBubbleByTypes(int totalFoods, int totalCus, int numberOfOT3);
		static std::optional<BubbleCounts> GetNumberOfBubbleByTypesWithCore(int totalFoods, int totalCus, int numberOfOT3);
		// The orders of all customers, the small ones first. Their dishes have no names yet.
		static std::optional<FoodOrders> GenerateNullOrdersWithNumberOfOT3(int totalFoods, int totalCus, int numberOfOT3);
		// Each dish as often as the stage serves it.
		static std::vector<std::string> GetListFoodsFromNumFoodsColumnOfMenuDB(const MenuDataRow& menu, const MenuDataStructure& structure);

	private:
		FoodOrders GenerateOrders(const MenuDataRow& menu, const GameplayDataRow& row);
		bool Load(int rest, bool isEndless);
		static Stuffs& GetStuffs(int rest);
		// Null when there is no such stage, or it wasn't read.
		static const DataRow* FindRow(int restaurant, int level, int theClass, bool isReplay = false);
		void ChooseRows(const GameplayDataRow* customRow);
		void ChooseStep(int step);
		void ValidateDB() const;

		static inline OfRun<std::map<int, Stuffs>> stuffs; // by restaurant

		std::optional<GameplayDataRow> currentGameplayDataRow;
		std::optional<MenuDataRow> currentMenuDataRow;
		std::optional<GameplayDataRowEndless> currentGameplayDataRowEndless;

		// --- nothing calls these yet ---
	public:
		// SetUpStage or, for the next step of an endless level, BeginNextStep.
		void OnSetupLevel(bool isNotNextEndlessLevel = true, const GameplayDataRow* customGameplayDataRow = nullptr);
		// Replaces what a restaurant's file says: for developers and tests.
		void SetDataFile(int rest, DataFile file);
		void SetDataFile(int rest, DataFileEndless file);
		// Forgets what was read of a single restaurant.
		static void ClearStuffCache(int restId);
	};
}
