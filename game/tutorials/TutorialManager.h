#pragma once

#include "engine/core/Action.h"
#include "engine/values/Vector.h"

#include <string>
#include <vector>

namespace Gameplay {
	// The tutorial of the level being played: it follows what happens there, and holds some of it back while it explains.
	class TutorialManager {
	public:
		// A tutorial is loaded for this level.
		static inline bool HasTutorial = false;
		// It has just told about burnt food.
		static inline bool justShowBurntTutorial = false;

		// What the present step asks of the level.
		static inline bool FoodNotBurnt = false;
		static inline bool PauseClock = false;
		static inline bool PauseCombo = false;
		static inline bool PauseHappyHour = false;
		static inline int ForcePosCusIndex = -1; // 0 or more: all customers come to this place at the counter
		static inline bool FastCustomersGoTime = false;
		static inline bool NotCallNewCustomer = false;
		static inline bool StartWithOneCustomer = false;
		static inline unsigned StartWithOneCustomerNumber = 0;
		static inline bool PauseFoodBubbleAfterActive = false;
		static inline bool AngryFoodBar = false;
		// What the level's customers order; empty for what the level has.
		static inline std::vector<std::vector<std::string>> OverrideOrders;
		// These orders are only the beginning of the level's own.
		static inline bool MustStartWithThisOverrideOrders = false;
		static void ResetThunderVariables();

		// The level's life. After progress was loaded, OnInit collects the tutorials anew.
		static void OnInit(bool onSyncServer);
		static void OnSetupLevel();
		static void OnStartGameplay();
		static void OnQuitGameplay();
		static void Dispose();
		static void Hide(Action<> onComplete = {}, bool hideEffect = false);

		// What happens in it.
		static void OnChangedStateCooked();
		static void OnAfterServe(const std::string& dish);
		static void OnShowedFoodBubble(Vector2 barPosition, int counterPosition);
		static void OnCloseMenu();
		static void OnLostHeart();
		static void OnComboUnlocked();
		// The level's result is on the screen, with or without the button that doubles the coins.
		static void OnShowedCompletedPopup(bool isWin, bool isAdsButtonShowed);
		// True when the tutorial deals with it, so that no offer opens.
		static bool OnBurnt(const std::string& part);
		static bool OnTrashed(const std::string& part);
		static bool OnCusLeaved();
		static void ResetLastTutorialEvent();
		// The present step puts that part of the item there itself.
		static bool CurrentStepHasAlreadyItem(const std::string& item, int part);
	};
}
