#pragma once

#include "engine/core/Action.h"
#include "engine/core/OfRun.h"
#include "engine/values/Vector.h"
#include "game/level/TutorialEvent.h"
#include "game/tutorials/MC_EMOTION.h"

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

class HierachyItemPart;
struct TutorialBubble;
struct TutorialData;
struct TutorialFocusModel;
struct TutorialStep;
enum class MODE_GAMEPLAY : int;

namespace Gameplay {
	struct FocusTarget;

	// The lesson of the level being played: it follows what happens there, and holds some of it back while it explains. Each
	// event may bring its next step. The speech bubble serves the lessons of the map, too.
	class TutorialManager {
	public:
		// A lesson runs in this level.
		static inline OfRun<bool> HasTutorial;
		// The lesson has just explained burnt food, so the second chance needn't.
		static inline OfRun<bool> justShowBurntTutorial;

		// What the present step asks of the level.
		static inline OfRun<bool> FoodNotBurnt;
		static inline OfRun<bool> PauseClock;
		static inline OfRun<bool> PauseCombo;
		static inline OfRun<bool> PauseHappyHour;
		static inline OfRun<int> ForcePosCusIndex{-1}; // 0 or more: all customers come to this place at the counter
		static inline OfRun<bool> FastCustomersGoTime;
		static inline OfRun<bool> NotCallNewCustomer;
		static inline OfRun<bool> StartWithOneCustomer;
		static inline OfRun<unsigned> StartWithOneCustomerNumber;
		static inline OfRun<bool> PauseFoodBubbleAfterActive;
		static inline OfRun<bool> AngryFoodBar;
		// What the level's customers order; empty for what the level has.
		static inline OfRun<std::vector<std::vector<std::string>>> OverrideOrders;
		// Customers order what the level has, but OverrideOrders come first among it.
		static inline OfRun<bool> MustStartWithThisOverrideOrders;
		static void ResetThunderVariables();

		// --- the level's life ---
		// onSyncServer: other progress has come, for which a general lesson may begin again.
		static void OnInit(bool onSyncServer = false);
		// Comes first in the level's set-up: the kitchen, the bars and the guests do what the lesson's first step says.
		static void OnSetupLevel();
		static void OnStartGameplay();
		// The level is won or lost: only a lesson about the result goes on.
		static void OnLevelCompleted();
		static void OnQuitGameplay();
		static void Dispose();
		// Ends a lesson before its time: the kitchen is the player's again, and the guests come. The level's own counts as done;
		// a general one, such as how to throw burnt food away, comes again the next time.
		static void GiveUp();
		// The same for a lesson with wrong data: it counts as done and never comes again. The log tells why.
		static void Drop(const std::string& why);
		// The present step keeps all touches from the level.
		static bool IsKitchenDeaf() { return HasTutorial && isKitchenDeaf; }

		// --- what happens in it ---
		static void OnChangedStateCooked();
		static void OnAfterServe(const std::string& dish);
		static void OnShowedFoodBubble(Vector2 barPosition, int counterPosition);
		static void OnCloseMenu();
		static void OnLostHeart();
		// The level's result is on the screen, with or without the button that doubles the coins.
		static void OnShowedCompletedPopup(bool isWin, bool isAdsButtonShowed);
		// True when a lesson explains what happened, so that no offer to go on opens.
		static bool OnComboUnlocked();
		static bool OnBurnt(HierachyItemPart* part);
		// The same for what no lesson explains yet: always false.
		static bool OnTrashed(HierachyItemPart* part);
		static bool OnCusLeaved();
		static void ResetLastTutorialEvent(); // forgets justShowBurntTutorial
		// The step that comes next, or is just being applied, puts that part of the item there itself.
		static bool CurrentStepHasAlreadyItem(const std::string& item, int part);

		// --- its file (TutorialManager.Data.cpp) ---
		static constexpr int ALL_RESTAURANTS = -1; // stands for the general lessons
		// The path of a restaurant's lessons.
		static std::string Filepath(int rest);
		// The file that is in use, or else the restaurant's. Raises an error when it can't be used.
		static std::shared_ptr<TutorialData> LoadData(int rest);

		// --- the speech bubble (TutorialManager.Bubble.cpp) ---
		struct BubbleSetup {
			std::optional<std::string> content; // a term; without one the text stays as it was
			Vector3 localPosition; // where it would be best, and on which side the mascot: see BubblePlacer
			Vector3 bubbleScale{1, 1, 1}; // counts only without showEffect
			bool showTapToContinue = true;
			bool showEffect = false;
			Action<> onTapBubbleCallback;
			bool showKey = false;
			bool showMCOnRightSide = false;
			bool showOkBtn = false;
			MC_EMOTION mcEmotion = MC_EMOTION::SMILE;
			Action<> actionBtnOk;
			std::string btnOkText; // a term; empty: the usual one
		};
		// Makes the bubble, once. Raises an error when there is no template.
		static bool LoadBundle();
		static void ShowBubble(const BubbleSetup& setup);
		// Calls back only if the bubble was shown.
		static void Hide(Action<> onComplete = {}, bool hideEffect = false);
		static bool IsBubbleActive();
		// Its bubble can be seen, or the dark screen on which it points at something.
		static bool IsLessonShown();
		// Two answers for the next bubble. Call it while none is shown.
		static void SetupButtons(const std::string& leftText, const std::string& rightText, Action<> leftAction, Action<> rightAction);

		// --- what a step shows, and taps on it (TutorialManager.Taps.cpp) ---
		// Called by taps. All but the first are forgotten after the first tap.
		static inline OfRun<Action<>> OnTapBubbleCallback2; // besides the callback that ShowBubble takes
		static inline OfRun<Action<>> OnTapOkeBtnCallBack;
		static inline OfRun<Action<>> OnTapBackgroundCallback;   // nobody sets it yet
		static inline OfRun<Action<>> OnClickEveryWhereCallBack; // nor this one
		// The taps that steps wait for. OnClickAnywhere tells whether it brought a step.
		static bool OnClickAnywhere();
		static void OnClickBackground();
		static void ActionOnClickBackground();
		static void OnClickFocus();
		static void OnClickBtnOk();
		static void OnDoubleClickFocus();

	private:
		// What an event is about.
		struct Subject {
			HierachyItemPart* part = nullptr;
			std::string dish;
		};

		static void SetLesson(int index); // -1: none
		// Finds the lesson of this level, or the general one of that id, and makes it the present one. False when it isn't for
		// this player. Raises an error when it can't be used.
		static bool LoadDataAndSetupStep(int level = -1);
		static bool SetupGeneralTut(TutorialEvent e);
		// Null when the lesson has no further step.
		static const TutorialStep* GetPendingStep();
		// Whether a step waited for this event, or a general lesson began with it. A lesson that turns out to be broken ends.
		static bool SetupStep(TutorialEvent tutorialEvent, const Subject& value);
		static bool SetupStep(TutorialEvent tutorialEvent) { return SetupStep(tutorialEvent, Subject()); }
		static bool TryStep(TutorialEvent tutorialEvent, const Subject& value);
		// The lesson counts as done. With turnAllOff it is over, too.
		static void SetFinish(bool turnAllOff);
		// The lesson is over, and may come again.
		static void TurnOff(bool hideEffect = false);

		// --- what a step does (TutorialManager.Steps.cpp) ---
		static void ApplyStep(const TutorialStep& step, const Subject& value);
		static void SetFlags(const TutorialStep& step);
		static void ActOnLevel(const TutorialStep& step, const Subject& value);

		// --- TutorialManager.Taps.cpp ---
		// An empty id hides the bubble. Raises an error when the file has no such bubble.
		static void ShowBubbleID(const std::string& id, const Subject& value);
		static void ShowBubble(const TutorialBubble& bubble, const Subject& value);
		// Darkens the screen but for what the bubble points at. Returns what a tap there brings.
		static Action<> ShowHoles(const TutorialBubble& bubble, HierachyItemPart* part);
		static FocusTarget FindTarget(const TutorialFocusModel& focus, HierachyItemPart* part);
		static void PointAgain();

		static inline OfRun<std::shared_ptr<TutorialData>> data; // of the restaurant, or of the general lessons
		static inline OfRun<int> currentLevelIndex{-1}; // the lesson that runs; HasTutorial follows it
		static inline OfRun<int> currentStepIndex{-1};  // the step that comes next
		static inline OfRun<TutorialEvent> tutingGeneral{TutorialEvent::None}; // the event that began a general lesson, while it runs
		static inline OfRun<bool> isKitchenDeaf;
		static inline OfRun<int> foodBubbleShowCount; // orders since the level was set up
		static inline OfRun<Vector3> lastShowedFoodBubbleBarPos;
		static inline OfRun<std::array<Vector3, 6>> lastShowedFoodBubbleBarPos_WithCusPosIndex;

		// --- nothing calls these yet ---
	public:
		// An offer to go on is about to open, or has just opened. True when a lesson explains it.
		static bool OnBeforeShowWarningPopup_NMT_or_NMC(MODE_GAMEPLAY type);
		static bool OnAfterShowWarningPopup_NSC(MODE_GAMEPLAY type);
		static void SetTapBackgroundCallback(Action<> action) { OnClickEveryWhereCallBack = std::move(action); }
	};
}
