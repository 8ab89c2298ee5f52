#pragma once

#include "engine/core/Action.h"
#include "engine/values/Vector.h"
#include "game/foundation/BoolExtra.h"
#include "game/level/kitchen/HierachyItemPart.h"
#include "game/level/kitchen/components/CreationSpineStateData.h"
#include "game/level/kitchen/components/FOOD_TIMER_TYPE.h"
#include "game/level/kitchen/components/USER_INTERACTION_TYPE.h"

#include <map>
#include <optional>
#include <set>

class TrackEntry;
struct ChangeStateToChangeStateData;
struct ShowFoodTimerInfo;
struct SpecificSpineTimeConfig;
struct UpgradeData;

namespace Gameplay {
	class RestaurantController;
	class RestaurantItemComponentsContainer;
}

// One named thing of the kitchen: the grills, the plates, the coffee machine. It has a part for each of its positions.
// What it does is data: its components (RestaurantItemComponentsContainer) add handlers to its events, in the file's
// order, and everything that happens to a part raises one of them.
//
//	HierachyItem* grill = RestaurantController::Instance()->TryGetHierachyItem("Grill");
//	HierachyItemPart* ready = grill->FindActive(true, SpineState{"ready"});
//
// The restaurant's controller owns the items; they live as long as the restaurant is loaded.
class HierachyItem : public Object {
public:
	// Takes the objects that the controller made: one, or a holder with one for each position.
	HierachyItem(const std::string& name, Node* go, Gameplay::RestaurantController* controller,
		std::shared_ptr<Gameplay::RestaurantItemComponentsContainer> container);
	~HierachyItem() override;

	static inline Ref<Gameplay::RestaurantController> controller_s;

	const std::string Name;
	// Its components' records.
	const std::shared_ptr<Gameplay::RestaurantItemComponentsContainer> container_s;
	// How many positions this level allows, and how far it was upgraded (0: not at all). -1 before the first level.
	// UpgradeIndex stays 0 for items whose upgrade has another name: see GetUpgradeNameFromItemName.
	int CurrentQuantity = -1;
	int UpgradeIndex = -1;
	// Seconds in this level until it is ready, and from then until it burns.
	float cookingTime = 0;
	float cookedTime = 0;

	// --- parts ---
	int Count() const { return int(parts.size()); }
	const std::vector<std::unique_ptr<HierachyItemPart>>& GetParts() const { return parts; }
	// The part at a position. Raises an error when there is none.
	HierachyItemPart* GetPart(int index) const;
	bool IsActive(int index) const;
	int ActiveCount() const;
	bool HasInactiveCurrentQuantity() const { return ActiveCount() < CurrentQuantity; }
	// Whether something can be created: the level allows another part, and its place isn't taken by another item.
	bool HasFreePlace() const;
	// The first part that is shown (or hidden) and is in that state; null when there is none. An empty state means any.
	HierachyItemPart* FindActive(bool active, const SpineState& state) const;
	std::vector<HierachyItemPart*> FindActives(bool active, const std::string& animationName = {}) const;
	std::vector<HierachyItemPart*> FindActives(bool active, const std::vector<SpineState>& states) const;

	// --- state ---
	// Changes the first shown part that is in the state `from`, or only the part of that position. False when there is none.
	bool SetState(const SpineState& from, const std::string& to, bool loop, bool clearTrack);
	bool SetState(const SpineState& from, int toPartIndex, const std::string& to, bool loop, bool clearTrack);
	void SetActive(bool active, int index);
	void SetActiveAll(bool active, bool withEvents = true);
	// As many parts as said are shown. The first function leaves the others as they are, the second one hides them.
	void ShowFirstParts(int count);
	void SetActiveFirstParts(int count, bool withEvents = true, const Action<HierachyItemPart*>& onActive = {});
	// Turns up to `count` parts that are shown (or hidden) into the opposite. The last part that it looked at, or null.
	HierachyItemPart* InverseActive(bool current, int count, bool withEvents, const PlaySpine& play);
	void SetActiveAndPlayAtIndex(int index, const std::string& animationName, bool loop);

	// --- events ---
	// Raised when a part is shown, hidden or touched. Components listen.
	Listeners<> onSetupLevelActions; // at the end of each level's set-up
	Listeners<HierachyItemPart*> onBeforeActive;
	Listeners<HierachyItemPart*> onBeforeInactive;
	Listeners<HierachyItemPart*> onPointerDown;
	Listeners<HierachyItemPart*> onClick;
	Listeners<HierachyItemPart*> onDoubleClick;
	// The entry is null for collection items.
	Listeners<HierachyItemPart*, TrackEntry*> onAnimationState_Start;
	Listeners<HierachyItemPart*, TrackEntry*> onAnimationState_Complete;

	void OnBeforeActive(HierachyItemPart* part);
	void OnBeforeInactive(HierachyItemPart* part);
	void OnPointerDown(HierachyItemPart* part);
	void OnClick(HierachyItemPart* part);
	void OnDoubleClick(HierachyItemPart* part);
	void AnimationState_Start(HierachyItemPart* part, TrackEntry* entry);
	void AnimationState_Complete(HierachyItemPart* part, TrackEntry* entry);
	// A touch as a tutorial makes it, on that part or else on the one at that position.
	Action<> GetAction(USER_INTERACTION_TYPE type, int partIndex, HierachyItemPart* part = nullptr);

	// --- the level's life ---
	void OnSetupLevel(const std::vector<UpgradeData>* rows);
	void CheckAndUnlock(const std::vector<UpgradeData>* rows);
	// Moves parts above those of other items, which must have been built.
	void SetupSplit();

	// --- look ---
	// Moves the parts to where they stand at the present upgrade.
	void UpdatePositions();
	// Where food leaves a part, and where gauges and effects point.
	Vector3 ServeStartWorldPosition(const HierachyItemPart* part) const;
	// Makes its parts jump. False when none does.
	bool PlayLaunchEffect();
	bool IsSpine() const;
	// What a touch sounds like. None: as with most items. Empty: silent.
	std::optional<std::string> TapSound() const;
	std::string GetSpineInfo(int index) const;

	// --- touches (HierachyItem.Touches.cpp) ---
	// Serves what has been ready for long enough, where a press would. For the helping hand.
	void CheckForAutoServing();

	// --- creation (HierachyItem.Creation.cpp) ---
	// Whether no part of another item stands at this position.
	bool IsPlaceFree(int siblingIndex) const;
	// Starts the animation of a part that is being created.
	void CheckAndSetStateWithDelayAtCreateItem(const PlaySpine& play, HierachyItemPart* part);
	// Chooses the animation that parts begin with. When a level is set up, those that are shown stand still in it; when it starts, they move.
	void CheckAndSetCurrentCreationSpineState();

	// --- piles of pictures (HierachyItem.Collection.cpp) ---
	bool IsCollecitonItem() const;
	void UpdateSpritesForCollection();
	void UpdateRectsForCollection();
	std::vector<Ref<Sprite>> GetUpdatedSpritesForCollection() const;

	// --- gauges (HierachyItem.Timers.cpp) ---
	// Takes both times from the upgrade's row. False when the item has no gauges.
	bool UpdateCookTime();
	// Lets a part's gauge run. start: how full it is, from 0 to 1. Before the level has started, only lessons show some.
	struct Gauge {
		FOOD_TIMER_TYPE type;
		float seconds = 0; // of a whole one
	};
	Gauge ShowGauge(const HierachyItemPart& part, const ShowFoodTimerInfo& config, float start, bool isBeforeStart = false) const;
	// How long the gauge of that kind runs. Under flash fry, cooking becomes BOOST_TIME.
	float GetFoodTimerPlayTime(FOOD_TIMER_TYPE& type, const std::string& animationName) const;
	float GetOverrideTimeWhenUsingSpecificSpineTime(float defaultTime, const std::string& animationName) const;
	FOOD_TIMER_TYPE GetTimerTypeAtAnimation(const std::string& animationName) const;
	FOOD_TIMER_TYPE GetFoodTimerTypeByAnimName(const std::string& animationName, FOOD_TIMER_TYPE defaultType) const;
	bool IsCookedAnimation(const std::string& animationName) const;
	bool IsBurntAnim(const std::string& animationName) const;
	// Empty when there is none.
	std::string GetPreviousAnimFromDestinationAnim(const std::string& animationName) const;
	// A booster or a lesson keeps all food as it is once it is ready.
	static bool FoodCannotBurn();
	void CheckAndHideAllTimersWhenUsingBoostNoBurnt();
	// Food can burn again: its gauges go on from where it is.
	void ShowTimersOfFoodThatBurnsAgain();
	void ConvertToBoostTimeOrBackToNormal();
	// Food that begins half-done, for tutorials. From 0 to 1.
	void SetStartSpinePercentWithFoodTimer(float percent, HierachyItemPart* part);
	// Burnt food is ready again. For the second chance.
	void ResetAllPartsToCookedAnimation();

	// --- speeds (HierachyItem.Speeds.cpp) ---
	// Its animations run as fast as the tables say, and while flash fry is in use, cooking is quicker. Instant: also what is running.
	void UpdateSpeeds(bool isInstant);
	// The same, for the end of a lesson that had its own speeds.
	void UpdateTimescaleDurationsFrom_Auto() { UpdateSpeeds(false); }
	// As fast as a lesson wants, until the speeds are updated.
	void UpdateTimescaleDurationsFrom_Specific(const std::vector<SpecificSpineTimeConfig>& configs);
	// Gives the skeleton of a new part the tables' speeds.
	void RegisterTimescaleOnStartAnimation(QuillBarrow::SpineController* spineController);

	// --- upgrades (HierachyItem.Upgrades.cpp) ---
	// Takes the picture of its present upgrade.
	void UpgradeAll(bool isAtlas, bool hasUpgradeSkins);
	void UpgradeAll(Sprite* sprite);
	// Hides a new machine and what lies in it until PlayUpgradeEffect_CRT. Boxes stand in its place meanwhile.
	void SetAwaitsUpgradeEffect(bool awaits);
	// Its parts grow out of nothing, one after another.
	Routine PlayUpgradeEffect_CRT();

private:
	void BuildParts(Node* go);
	// The food and tools that come with this machine, and the boxes that stand in its place before it is there.
	std::vector<HierachyItem*> GetContents() const { return GetCompanions(false); }
	std::vector<HierachyItem*> GetBoxes() const { return GetCompanions(true); }
	std::vector<HierachyItem*> GetCompanions(bool isInverse) const;
	// Shows every box, as before the machine came, or only those that the level has.
	void ShowBoxes(bool areAllClosed);
	void AddTouchArea(Node* go, int index);

	// Wires the components in the file's order, then the touches and animations of the parts.
	void SetupComponent();
	void RegisterEvents(HierachyItemPart* part);
	void Touch(const Listeners<HierachyItemPart*>& event, HierachyItemPart* part);

	// One for each kind of component. Without its record it does nothing.
	void Setup_RestaurantItemData();
	void Setup_CreateOtherItemWhenChangeStateData();
	void Setup_CreationSpineStateData();
	void Setup_InteractToChangeStateData();
	void Setup_InteractToCreateOtherItemData();
	void Setup_InteractToHideData();
	void Setup_InteractToServeData();
	void Setup_StateFlowData();
	void Setup_ShowFoodTimerData();
	void Setup_ChangeStateToChangeStateData(const std::optional<ChangeStateToChangeStateData>& data);
	void Setup_AnimationMeaning();
	void Setup_Couple();
	void Setup_CollectionItem();
	void Setup_SpineComplete();
	void Setup_SoundMaster();
	void Setup_ImageByLevelData();
	void Setup_SmokeItem();
	std::map<std::string, std::vector<bool>> GenerateCollectionStates() const;

	// What the booster makes of a cooking time, and of the speeds.
	static float GetFlashFryTime(float cookingTime);
	TimescaleDurations GetFlashFrySpeeds() const;
	// Works out timescaleDurationsFromConfig.
	void ReadSpeeds(const QuillBarrow::SpineController& skeleton);
	void SetSpeeds(const TimescaleDurations& speeds, bool isInstant);

	std::vector<std::unique_ptr<HierachyItemPart>> parts; // by position
	// The speeds of its animations, from the tables. All parts share the map, so that a change reaches them.
	TimescaleDurations timescaleDurationsFromConfig;
	// Those that end with burnt food. Only for items with a gauge: others burn in spite of FoodCannotBurn.
	std::set<std::string> beforeBurntAnimations;
	SpineStateByUpgradeLevelInfo currentCreationSpineState;
	bool usingSpineTimeSpecific = false; // a tutorial has set the speeds

	// --- nothing calls these yet ---
public:
	int InactiveCount() const;
	// Only the first parts, as many as said.
	void SetActive(bool active, int count, bool withEvents);
	// The first part that is shown (or hidden) and plays this animation, whether it is over or not; null when there is none. An empty name means any.
	HierachyItemPart* FindActive(bool active, const std::string& animationName = {}) const;
	// Changes the first shown part that plays the animation `from`, whether it is over or not. False when there is none.
	bool SetState(const std::string& from, const std::string& to, bool loop, bool clearTrack);

	// IsPlaceFree; USELESS when the item shares no positions.
	QuillBarrow::BOOL_EXTRA CanCreateWhenSamePosition(int siblingIndex) const;

	// UpdateSpeeds.
	void UpdateTimescaleDurationsFrom_BoostTime(bool instant) { UpdateSpeeds(instant); }
	// The same as without flash fry. Only parts that are to get the speeds use them.
	void CheckAndUpdateTimescaleDurationsFrom_Config(bool setToAllParts);

	// Gauges, in HierachyItem.Timers.cpp.
	bool IsCookingAnimation(const std::string& animationName) const;
	// What food looks like when it is ready. Empty when that isn't an animation of cooking.
	std::string GetCookedAnimationOfCooking(const std::string& cookingAnimation) const;
};
