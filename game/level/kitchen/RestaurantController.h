#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/values/Vector.h"
#include "game/level/kitchen/HierachyItem.h"
#include "game/level/kitchen/RestaurantItemComponentsContainer.h"

class Raycaster;

namespace Gameplay {
	// The kitchen of the loaded restaurant. It builds all items from their data, keeps them across the levels that are played
	// there, and is how everybody else reaches them:
	//
	//	RestaurantController::Instance()->TryGetHierachyItem("Grill")
	//
	// The loader adds it to the restaurant's root object and calls Build.
	class RestaurantController : public Component {
		COMPONENT(RestaurantController, Component)
	public:
		// Null while no restaurant is loaded.
		static RestaurantController* Instance() { return instance; }

		// Builds the kitchen. False when an item can't be built; what was wrong is in the log.
		bool Build(int restaurant, ItemContainers items);

		int Restaurant = 0;
		// The kitchen's items by name, in the order of the restaurant's list. Those that don't suit the screen are missing.
		OrderedMap<std::string, std::unique_ptr<HierachyItem>> hierachyItems_s;
		ItemContainers rawContainers_s;
		// Switched off, the kitchen takes no touches.
		Ref<Raycaster> InteractionItemsGraphicRaycaster;

		// Null when the kitchen has no such item.
		HierachyItem* TryGetHierachyItem(const std::string& itemName) const;
		int GetActiveCount(const std::string& itemName) const;
		int GetTotalPositions(const std::string& itemName) const;
		static int GetTotalPositions(const RestaurantItemComponentsContainer& container);

		// --- the level's life ---
		void OnSetupLevel();
		void OnStartGameplay();
		// An endless level reaches its next step, with other speeds and times.
		void BeginNextStep();

		// --- unlocking ---
		// Whether the item is there in the level being played, by the restaurant's upgrade rows.
		bool IsUnlocked(const std::string& itemName, const std::vector<UpgradeData>* rows) const;
		// The same for items that must have a row. In endless levels, where IsUnlocked lets everything through, it still goes by the row.
		bool IsUnlockedItem(const std::string& itemName) const;

		// --- places ---
		void SetScreenScaler();
		// Places the kitchen anew when the window has another shape.
		void FollowScreen();
		// Where food is really seen lies nearer to its part in a smaller kitchen.
		void ApplyScaleForRealPosition(float x, float y, float z);
		Vector2 GetRealPositionScale() const { return realPositionScale; }
		// A layer of the kitchen, made when there is none.
		Node* GetItemContainerTransform(const std::string& containerName);
		// The object that shows an item: a copy of its template, or a picture.
		Node* InstantiateNewGo(const std::string& itemName, Node* parent, Node* existing = nullptr);
		// Where a part stands at the present upgrade. Null when the item has no such position.
		const QuillBarrow::RectTransformData* GetRect_Item(const std::string& itemName, int index) const;
		// Where a piece of a pile of pictures lies. Raises an error when there is none.
		const QuillBarrow::RectTransformData& GetRect_Piece(const RestaurantItemComponentsContainer& container, int index, int pieceIndex) const;

		// --- touches (RestaurantController.Touches.cpp) ---
		// Rules of one kind of touch, by the item whose part they change, in the order of the file.
		using ChangeStateRules = OrderedMap<std::string, std::vector<SpineStateByInteractionInfo>>;
		bool OnInteractToChangeState(HierachyItemPart* part, const std::string& itemName, const ChangeStateRules& rules, const std::string& extraItemName, bool runAllParts);
		bool OnInteractToChangeState(HierachyItemPart* part, const std::string& itemName, const std::vector<SpineStateByInteractionInfo>& rules, HierachyItem* extraItem, bool runAllParts);
		bool OnInteractToServe(const std::string& itemName, HierachyItemPart* part, USER_INTERACTION_TYPE type);
		// Gives the dish to the least patient customer who ordered it. False when nobody did.
		bool Serve(const std::string& dish, Vector3 startPosition);
		// Changes the part at that position, or the first shown one where it is below 0, if it is in the state `from`. False when there is none.
		bool SetState(const std::string& itemName, const SpineState& from, int toPartIndex, const std::string& to, bool loop, bool clearTrack);

		// --- creation (RestaurantController.Creation.cpp) ---
		// Shows up to `quantity` hidden parts. Returns the last part that it looked at, or null when none may be created.
		// Items with a CreationSpineState begin with that instead of `play`.
		HierachyItemPart* CreateItem(const std::string& itemName, int quantity, const PlaySpine& play = {});
		// How many more parts may be shown. For items without CreationConditions it counts all positions, also those in use: CreateItem passes
		// these over.
		int GetMaxNumberCanCreateNow(const std::string& itemName, int currentQuantity) const;
		void OnCoupleActive(bool active, const std::string& itemName);

		// --- gauges and speeds (RestaurantController.Timing.cpp) ---
		void CheckAndHideAllTimersWhenUsingBoostNoBurnt();
		// The booster or lesson that kept food from burning is over. Nothing changes while there is another one.
		void ShowTimersOfFoodThatBurnsAgain();
		void ResetAllItemsToCookedAnimation();
		// Instant: also for animations and gauges that are running.
		void UpdateTimescalesDurationsFrom_BoostTime(bool instant);
		// Shows or hides the signs of a booster.
		void PerformBoostIcons(IMAGE_MEANING_TYPE type, bool active);

		// --- upgrades (RestaurantController.Upgrades.cpp) ---
		void UpdateUpgrade(const std::string& itemName, bool isAtlas, bool hasUpgradeSkins);
		// For items that are one picture. Nothing changes without a sprite.
		void UpdateUpgrade(const std::string& itemName, Sprite* sprite);
		// Brings everything else up to date once all items have their new pictures.
		void OnAfterUpgradeAll();
		// The item whose upgrade decides how many there are of this one. Empty: none does.
		std::string GetQuantityUpgradeIndexFromItemName(const std::string& itemName) const;

		// What developers ask of a part: its name and position come from the clipboard, and the answer goes there.
		void SpineInfo();

	protected:
		void OnEnable() override;

	private:
		static inline Ref<RestaurantController> instance;
		float fittedRatio = 0; // of the screen that the kitchen was placed for
		Vector2 realPositionScale{1, 1};

		void BuildItem(const std::string& itemName, const std::shared_ptr<RestaurantItemComponentsContainer>& container);
		Node* BuildGo(const std::string& itemName, const RestaurantItemComponentsContainer& container, const SpecificScreenConfigInfo* screenInfo);
		void OnBuildAllItemsDone();
		// The helping hand looks for dishes four times a second.
		Routine CheckForAutoServing_CRT();

		// --- nothing calls these yet ---
	public:
		// Build, which tells its result to onDone.
		void SetData(int restaurant, ItemContainers items, Action<bool> onDone);
		// Hides everything that is created only during play, which OnSetupLevel does as well.
		void CleanPreviousPlay();
		void OnSetupLevel(bool cleanPreviousPlay);
		// The restaurant stays loaded, but endless levels follow others, or the other way round. OnSetupLevel has seen to the speeds.
		void SwitchModeInSameRest();
		// BeginNextStep; pre: it is about to come, which changes nothing yet.
		void OnNextEndlessLevel(bool pre);
		const QuillBarrow::RectTransformData& GetRect_Piece(const std::string& itemName, int index, int pieceIndex) const;
		// Changes the first shown part that is in the state `from`. False when there is none.
		bool SetState(const std::string& itemName, const std::string& from, const std::string& to, bool loop, bool clearTrack);
		bool SetState(const std::string& itemName, const SpineState& from, const std::string& to, bool loop, bool clearTrack);
		// The sign of the combo booster flies in.
		void UpdateTimeCombo();
		// Where food flies to when it is thrown away. False when the kitchen has no bin.
		bool GetTrashItem(Vector3& worldPosition) const;
	};
}
