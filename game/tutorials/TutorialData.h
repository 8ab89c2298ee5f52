#pragma once

#include "game/data/LevelConfigure.h"
#include "game/foundation/BoolExtra.h"
#include "game/foundation/VectorCustom.h"
#include "game/level/MODE_GAMEPLAY.h"
#include "game/level/TutorialEvent.h"
#include "game/level/kitchen/SpecificSpineTimeConfig.h"
#include "game/level/kitchen/components/SpineState.h"
#include "game/tutorials/MC_EMOTION.h"
#include "game/tutorials/UIFocusType.h"

#include <optional>
#include <string>
#include <vector>

// The lessons of levels: a file "Tutorials" for each restaurant, and one for what may happen in any of them.

// How long the guests are held back.
enum class DELAY_TYPE : int {
	NONE,             // as the step says
	TIME_INIT,        // as long as the level waits between two guests
	DELAY_FIRST_CUST, // as long as it waits for its first guest
};
ENUM_NAMES(DELAY_TYPE, "NONE", "TIME_INIT", "DELAY_FIRST_CUST")

// What a hole of the cover shows.
enum class TutorialFocusPositionType : int {
	Item, // a part of a kitchen item
	FoodBubble, // the order that appeared last
	ComboBar,
	GameplayIcon,
	LollipopBoost,
	HappyHourBoost,
	AdsButton,
	GroceriesBoost,
	ItemPart, // the part that the event is about
	CountdownPart,
	MenuButton,
	TopBarIcon,
	PauseButton,
	WarningPopupButton,
	FoodBubbleWithCusPosIndex, // the order at one place of the counter
	Tip,
	BurntCondition,
	NoTrashCondition,
	NoCusLeaveCondition,
	GoalTopBar,
	BurntFood,
};
ENUM_NAMES(TutorialFocusPositionType, "Item", "FoodBubble", "ComboBar", "GameplayIcon", "LollipopBoost", "HappyHourBoost", "AdsButton",
	"GroceriesBoost", "ItemPart", "CountdownPart", "MenuButton", "TopBarIcon", "PauseButton", "WarningPopupButton",
	"FoodBubbleWithCusPosIndex", "Tip", "BurntCondition", "NoTrashCondition", "NoCusLeaveCondition", "GoalTopBar", "BurntFood")

// The dishes that one guest orders.
struct OrderItems {
	std::vector<std::string> item;
	RECORD(item)
};

// What happens when the event comes for which the step waits. Each step replaces the rules of the one before: what is to go on
// must stand in both.
struct TutorialStep {
	// An animation that holds when one of the items is at its upgrade index. Without items it always holds.
	struct CreateSpineWithOtherItemUpgrade {
		std::string animName;
		std::vector<std::string> upgradeItemName;
		std::vector<int> upgradeIndex; // by item
		RECORD(animName, upgradeItemName, upgradeIndex)

		// Raises an error without an animation, or when the kitchen has no such item.
		bool IsValid() const;
	};
	struct PlaySpineWithConditions {
		std::vector<CreateSpineWithOtherItemUpgrade> cases;
		RECORD(cases)

		// The animation of the first case that holds; empty when none does. Raises an error without cases.
		std::string CurrentAnim() const;
	};
	// A kitchen item that the step puts there. Useless in a step for SetupLevel: the kitchen is set up after that.
	struct AlreadyItem {
		std::string itemName;
		std::optional<std::vector<PlaySpine>> parts; // each makes one more part appear
		std::vector<PlaySpineWithConditions> partsWithConditions; // if there are any, they replace `parts`
		std::vector<float> startSpinePercentByParts; // how far each is, from 0 to 1
		RECORD(itemName, parts, partsWithConditions, startSpinePercentByParts)
	};
	using SpecificSpineTimeConfig = ::SpecificSpineTimeConfig;
	using BOOL_EXTRA = QuillBarrow::BOOL_EXTRA;

	TutorialEvent trigger = TutorialEvent::None;
	int foodBubbleShowCount = 0; // FoodBubbleShowed: only at this order, counted from 1
	// The guests.
	bool startWithOneCustomer = false;
	unsigned startWithOneCustomerNumber = 0;
	bool callOutCustomers = false;
	float callOutCustomersDelay = -1; // seconds
	DELAY_TYPE callOutCustomersDelayType = DELAY_TYPE::NONE;
	bool notCallNewCustomer = false;
	// The kitchen.
	bool disableInteractions = false;
	bool foodNotBurnt = false;
	// The end of the lesson; checkFinish: it counts as done, but goes on.
	bool finishTutorial = false;
	bool checkFinish = false;
	bool completeAnimationItemPart = false; // the part that the event is about
	// TRUE holds countdowns of this kind that begin during this step, until a later step says FALSE.
	BOOL_EXTRA pauseFoodBubbleAfterActive = BOOL_EXTRA::USELESS;
	BOOL_EXTRA pauseClock = BOOL_EXTRA::USELESS;
	BOOL_EXTRA pauseHappyHour = BOOL_EXTRA::USELESS;
	BOOL_EXTRA pauseCombo = BOOL_EXTRA::USELESS;
	BOOL_EXTRA fastCustomersGoTime = BOOL_EXTRA::USELESS;
	BOOL_EXTRA pauseGame = BOOL_EXTRA::USELESS;
	BOOL_EXTRA angryFoodBar = BOOL_EXTRA::USELESS;
	BOOL_EXTRA openMenu = BOOL_EXTRA::USELESS;
	BOOL_EXTRA openPause = BOOL_EXTRA::USELESS;
	BOOL_EXTRA goOffAllServedCustomer = BOOL_EXTRA::USELESS; // everybody leaves, also who still waits
	std::string showBubbleID; // empty: the bubble goes
	std::string playUnlockEffectItem;
	std::string resetSpineTimeItemName;
	std::string onAfterServeName; // OnAfterServe: only this dish
	MODE_GAMEPLAY openWarningPopup = MODE_GAMEPLAY::NONE; // the offer to go on with a level of this goal
	bool forceCusPosIndex = false;
	unsigned forceCusPosIndexValue = 0; // the place at the counter for whoever comes next
	bool fireCatchUp = false;
	float catchUpTime = 0; // seconds until the event CatchUp
	bool mustStartWithThisOrders = false; // the orders below are only the first ones
	std::vector<OrderItems> overrideOrders;
	std::vector<AlreadyItem> alreadyItems;
	std::vector<SpecificSpineTimeConfig> specificSpineTimeConfigs;
	RECORD(trigger, foodBubbleShowCount, startWithOneCustomer, startWithOneCustomerNumber, callOutCustomers, callOutCustomersDelay,
		callOutCustomersDelayType, notCallNewCustomer, disableInteractions, foodNotBurnt, finishTutorial, checkFinish,
		completeAnimationItemPart, pauseFoodBubbleAfterActive, pauseClock, pauseHappyHour, pauseCombo, fastCustomersGoTime, pauseGame,
		angryFoodBar, openMenu, openPause, goOffAllServedCustomer, showBubbleID, playUnlockEffectItem, resetSpineTimeItemName,
		onAfterServeName, openWarningPopup, forceCusPosIndex, forceCusPosIndexValue, fireCatchUp, catchUpTime, mustStartWithThisOrders,
		overrideOrders, alreadyItems, specificSpineTimeConfigs)
};

// One lesson.
struct TutorialStepsForLevel {
	int level = 0; // in the file for all restaurants: its id
	int stage = 0;
	bool breakMakesFinish = false; // leaving the level counts as having done it
	bool setFinishOnShow = false; // once it begins, the lesson of the level being played counts as done
	// The lesson isn't for players who have done one of these lessons, nor for these levels of any restaurant.
	std::vector<std::string> ignored_keys;
	std::vector<LevelConfigure> ignored_levels;
	std::vector<TutorialStep> steps;
	RECORD(level, stage, breakMakesFinish, setFinishOnShow, ignored_keys, ignored_levels, steps)
};

// A hole in the cover.
struct TutorialFocusModel {
	TutorialFocusPositionType positionType = TutorialFocusPositionType::Item;
	UIFocusType type = UIFocusType::Circle1;
	UIFocusHandAnim handIndex = UIFocusHandAnim::NONE;
	UIFocusHandDirection handDirection = UIFocusHandDirection::BOTTOM_RIGHT;
	bool isShowImage = false; // the ring around it
	bool disableCallback = false; // a tap there doesn't act on the game
	int partIndex = 0; // of the kitchen item, or the place at the counter
	std::optional<QuillBarrow::Vector2Custom> offset; // in the world
	std::string itemName;
	std::optional<QuillBarrow::Vector2Custom> size; // half its width and height
	RECORD(positionType, type, handIndex, handDirection, isShowImage, disableCallback, partIndex, offset, itemName, size)
};

// What the player sees at a step: words, and where to tap.
struct TutorialBubble {
	std::string id;
	bool notShowBubble = false;
	bool notShowBlackBacground = false;
	bool showMCOnRightSide = false;
	std::string localTextCode; // a term; without "/" one that begins with "Tutorial/"
	bool showBtnOk = false;
	bool enableTapToBubble = false; // does the same as a tap on the hole
	std::string btnOkText;
	MC_EMOTION mcEmotion = MC_EMOTION::SMILE;
	std::vector<TutorialFocusModel> focuses;
	std::optional<QuillBarrow::Vector3Custom> bubbleLocalPosition;
	RECORD(id, notShowBubble, notShowBlackBacground, showMCOnRightSide, localTextCode, showBtnOk, enableTapToBubble, btnOkText, mcEmotion,
		focuses, bubbleLocalPosition)
};

// A whole file.
struct TutorialData {
	std::string dbVersion;
	std::vector<TutorialStepsForLevel> steps;
	std::vector<TutorialBubble> bubbles;
	RECORD(dbVersion, steps, bubbles)

	// --- nothing calls these yet ---
	void Dispose();
};
