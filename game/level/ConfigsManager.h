#pragma once

#include "engine/core/Routine.h"
#include "engine/values/Color.h"
#include "game/foundation/SingletonTiny.h"
#include "game/level/data/Configs.h"
#include "game/level/data/GameplayConfig.h"
#include "game/level/kitchen/components/FOOD_TIMER_TYPE.h"

#include <map>
#include <memory>

class TableGlobal;

namespace Gameplay {
	// Everything about levels that isn't in their own rows: one file for the whole game and one for each restaurant.
	//
	//	ConfigsManager::Instance()->GetTipBonuses()
	//	ConfigsManager::Instance()->GetRestConfig().hasMenu
	//
	// The current restaurant is GameplayManager::CurrentRestaurant. What can't be read raises an error with the file's path.
	class ConfigsManager : public QuillBarrow::SingletonTiny<ConfigsManager> {
	public:
		// The game's table of settings. Raises an error before it is loaded.
		static const TableGlobal& Global();

		// What all levels have in common. Read when first asked for, and kept.
		const Configs& Main();
		bool LoadWholeConfig();
		// Replaces what the file says.
		void SetMain(Configs configs);

		// The settings of a restaurant; below 1 of the current one. The reference holds until Reset.
		const GameplayConfig& GetRestConfig(int rest = -1);
		bool LoadGameplayConfig(int rest);
		void SetRestConfig(int rest, GameplayConfig config);
		std::string GetFilepath(int rest) const;
		// Forgets a restaurant's file, or with -1 all of them.
		void Reset(int rest);

		// --- goals and rewards ---
		bool IsGamePlayMode(MODE_GAMEPLAY mode, int code);
		const std::vector<int>& GetTipBonuses() { return Main()._TipBonuses; }
		// Coins of a whole run of quick serves, and what its last serve adds. The count begins with 0.
		int GetRewardCombo(int continuousServedCount);
		int GetComboAddingCoin(int continuousServedCount);
		int GetBoostDoubleCoinMultiValue() { return Main()._BoostDoubleCoinMultiValue; }
		int GetCoinMultiWithServedCusInRushHour() { return Main()._CoinMultiWithServedCusInRushHour; }

		// --- offers to go on ---
		// Prices in gems: more time, more customers, a second chance. The index counts those already paid in this level.
		int GemsToContinueWhenNMT(int index);
		int GemsToContinueWhenNMC(int index);
		int GemsToContinue(int index);
		int GetOfferSecondsWhenOutOfTime() { return Main()._OfferSecondsWhenOutOfTime; }
		int GetOfferCusWhenRushHour() { return Main()._OfferCusWhenRushHour; }
		int GetHeartsWhenQuitGameplay() { return Main()._HeartsWhenQuitGameplay; }

		// --- customers and orders ---
		const CustomerAnimationState& GetCustomerAnimationState(const std::string& cusName);
		float GetOrderFoodPanelWorldPositionY();
		// In the current restaurant customers who stand further right are drawn on top.
		bool IsNewCustomerOrder();
		float GetOrderFoodPanelOffset_X(const std::string& nameCus, bool& newCusPosition);
		const QuillBarrow::FloatColor32AsString& OrderPanelTimeBar(bool sad);
		float GetBubbleEffect_TimeDelayBeforeClose() { return Main()._BubbleEffect_TimeDelayBeforeClose; }
		int GetRushHourBoostTime() { return Main()._RushHourBoostTime; }

		// --- kitchen ---
		// How the kitchen is placed on a screen of this shape; null: as usual.
		const SpecificScreenScaleData* GetSpecificScreenScaleDataFromWholeConfig();
		Color32 GetFoodTimerColor(FOOD_TIMER_TYPE type, bool background);
		// Upgrades may call a kitchen item by another name. Both return the name as it is when there is no other.
		std::string GetItemNameFromUpgradeName(const std::string& upgradeName);
		std::string GetUpgradeNameFromItemName(const std::string& itemName);
		void UpdateLevelsSpineTimescale(HierachyItem* item, QuillBarrow::SpineController* spineController, const std::string& itemName);
		// False without an item.
		bool UpdateLevelsSpineTimescale_Endless(const std::vector<DataRowEndless>& rows, HierachyItem* item, QuillBarrow::SpineController* spineController);
		// Kitchen items jump one after the other. No touches meanwhile.
		Routine PlayLaunchEffect_CRT();

		// --- tutorials ---
		bool CurrentHasTutorial();
		// Marks tutorials as seen whose subject the player knows from other levels.
		void SetPreventTut();

	private:
		std::unique_ptr<Configs> main;
		std::map<int, GameplayConfig> gameplayConfigs; // by restaurant

		// --- nothing calls these yet ---
	public:
		// The next one who asks for Main reads the file anew.
		void ForgetMain() { main = nullptr; }
		// In the current restaurant.
		float GetCustomerMoveTime();
		Color32 GetOrderPanelTimeBar_IdleColor() { return Main()._OrderPanelTimeBar_IdleColor.Value(); }
		Color32 GetOrderPanelTimeBar_RushHourBoostColor() { return Main()._OrderPanelTimeBar_RushHourBoostColor.Value(); }
		float GetBoostRushHourFillFullBarTime() { return Main()._BoostRushHourFillFullBarTime; }
	};
}
