#pragma once

#include "engine/core/Action.h"
#include "engine/values/Vector.h"
#include "game/level/customers/CUSTOMER_STATE.h"

#include <array>
#include <memory>

class Image;
class Node;

namespace QuillBarrow {
	class Countdown;
}

namespace Gameplay {
	class FixScaleOrderFood;

	// A customer's order: a bubble with up to three dishes and the bar of its patience. Each customer has one for good;
	// CustomersManager owns them. It fills the order (AddItem), and lets it begin once the customer stands at the counter. The order ends
	// when everything is served or the customer goes.
	class OrderFoodPanel : public Object {
	public:
		// Takes a copy of the template, below the customer.
		explicit OrderFoodPanel(Node* t_s);
		~OrderFoodPanel() override;

		static constexpr float MOVE_TARGET_NONE = 99999; // the customer stands
		static constexpr int TIME_BAR_INFINITE = 9999999; // in a stage with this timeBar, dishes give back no patience
		static constexpr int BAR_RUN_SMOOTH_PARAM = 20;   // steps of the bar in a second
		// While set, OnlyHideBubble does nothing. Nobody sets it yet.
		static inline bool NotOnlyHideBubbleFlag = false;
		// Takes over the stage's times.
		static void OnSetupLevel();
		// Seconds that a full bar lasts.
		static float GetWaitTimeOrigin();
		static int GetCountdownStartValueFromPercent(float percent);
		// How full the stage lets bars start: 1 is a full one.
		static float GetMaxFillAmount();

		const Ref<Node> FatherTransform; // its root
		bool IsHeldInTree() const override;

		// --- of its customer, for CustomersManager ---
		bool AllowUpdateAnim = false; // the bubble shows, and the customer's animations tell the mood
		float MoveTarget = MOVE_TARGET_NONE;
		int IdleCount = 0;
		int SadCount = 0;
		int GetCusPosIndex() const { return cusPosIndex; } // the place at the counter; -1: none, or already served
		void SetCusPosIndex(int value);
		int CusPosIndexSorting = -1; // the place again, which a served customer keeps until the bubble is gone
		int PreviousCusPosIndex = -1; // the last place that it had; nobody reads it yet

		int CurrentCoin = 0; // for dishes served so far, paid with the last one
		int64_t OnActiveTimeTick = 0; // when the bubble had appeared, in ticks
		// The player's gift is flying to the customer.
		bool AwaitsLollipop = false;
		bool AwaitsGroceries = false;

		std::string GetName() const; // the customer's
		bool IsActiveBubble() const; // on the screen, and neither growing nor shrinking
		// The bubble pops up, and the patience begins to run.
		void Begin();
		// The order is over, served or not: the place is free, and the bubble goes.
		void End();
		// The bubble goes, and the order stays.
		void OnlyHideBubble();
		bool IsCompleted() const; // no dish is awaited, also when the customer has given up
		bool IsOrderCompleted() const { return currentOrder == 0; } // all dishes were served
		float GetBarFillAmount() const;
		CUSTOMER_STATE GetAnimationCurrentTimeBar() const; // the mood
		Vector3 GetWorldPosition() const;
		float GetWorldTop() const;
		Vector3 GetBarWorldPosition() const;
		bool IsEnoughTimeForServeWhenUseBoostHelpingHand() const;
		// The order is open, and no gift is on its way that would make this one useless.
		bool HasUseForGroceries() const { return !IsCompleted() && !AwaitsGroceries; }
		bool HasUseForLollipop() const { return HasUseForGroceries() && !AwaitsLollipop; }

		// --- place ---
		void SetupScaleBubble();
		void SetWorldPositionY(float y);

		// --- dishes ---
		void AddItem(bool cleanPrevious, const std::string& name_s, int index_s);
		// Removes the picture of a dish.
		void DestroyChild(int index);
		Node* GetTransformItem(int index) const;
		// Takes a dish off the list: its place in the order, or -1 when the customer doesn't wait for it.
		int FindIndexOfAndClearIfFound(const std::string& name);
		struct Serving {
			bool isQuick = false;  // may go on with a run of quick serves
			bool isLesson = false; // the customer stays until the lesson lets it go
			bool isFlying = false; // the dish is still on its way
		};
		void Serve(int index, const std::string& dish, Serving how);
		void CheckDone(int index);
		std::vector<std::string> GetOrderMiss() const;

		// --- patience ---
		// Starts the bar where the stage lets all bars start, or at this part of a full one.
		void RunBar(float percent = -1);
		void FullFillBar();
		void ActiveBoost_HappyHour(bool active);
		// The player's gift has arrived. A lollipop fills the bar, which runs again once a glow has gone up it.
		void TakeLollipop();
		// Everything that was still missing.
		void TakeGroceries(bool isLesson);
		void GlowAndRunBar();
		void PlayAnimGlowUp(Action<> onAnimationFinish);
		void FillFullBarSetups(bool makeCusIdle);
		void SetBarColor(CUSTOMER_STATE state);
		void EnableRedBoundEffect(bool active);
		// A glint runs up the bar again and again.
		void StartFlash();
		void StopFlash();

	private:
		// An object and the tween that runs on it.
		struct GlissaGo {
			Ref<Node> go;
			int lean = -1;
		};

		void PlayShowingEffect(GlissaGo& item, bool active);
		void OnBarRuns(int value);
		void OnBarIsEmpty();
		void OnOvertimeIsOver();

		static float GetMoodLimit(CUSTOMER_STATE mood);
		void FillAndHoldBar();
		void RunFlash();
		void OnShown();
		void OnHidden();
		void StopEffects();
		void CloseLater();
		void RefillAfterDish();
		// The level decides whether the customer may leave.
		void EndWaiting();

		static inline int countdownStartValue = 0;
		static inline float barImageFillAmountMultiFactor = 0;

		std::vector<Ref<Image>> checkIcons;
		std::vector<GlissaGo> items_s;
		Ref<Image> barImage;
		Ref<Image> redBoundImg;
		GlissaGo flashLean;
		Ref<Node> likeIconGo;
		std::array<std::string, 3> names_s; // still to be served: none once the order has ended
		bool reachedSad = false;
		bool reachedAngry = false;
		int currentOrder = 0; // how many dishes were never served, also once the order has ended
		std::unique_ptr<QuillBarrow::Countdown> countdown;
		int cusPosIndex = -1;
		bool isLeaningBubble = false; // it is growing or shrinking
		Vector3 bubbleScale;
		Ref<FixScaleOrderFood> fixOrderFood;
		Ref<Node> lollipopGlowRoot;

		// --- nothing calls these yet ---
	public:
		// Begin or End.
		void SetActiveBubble(bool active);
		// Serve, with bare flags.
		void SetCompleteItem(int index_s, const std::string& name, bool handleCombo, bool useByTutorial, bool delayEffectCheckDone);
		// TakeGroceries, or TakeLollipop without the glow. False when it comes too late.
		bool ActiveBoost_LollipopOrGroceries(bool isLollipop, bool useByTutorial);
		// loop: the strip is shown already.
		void PlayFlash(bool active, bool loop);
	};
}
