#pragma once

#include "engine/core/Ref.h"
#include "engine/values/OrderedMap.h"
#include "game/level/kitchen/components/AnimationMeaningData.h"
#include "game/level/kitchen/components/ChangeStateToChangeStateData.h"
#include "game/level/kitchen/components/CollectionItemData.h"
#include "game/level/kitchen/components/CoupleData.h"
#include "game/level/kitchen/components/CreateOtherItemWhenChangeStateData.h"
#include "game/level/kitchen/components/CreationConditionsData.h"
#include "game/level/kitchen/components/CreationSpineStateData.h"
#include "game/level/kitchen/components/HeatTimerConfigData.h"
#include "game/level/kitchen/components/ImageByLevelData.h"
#include "game/level/kitchen/components/ImageMeaningData.h"
#include "game/level/kitchen/components/InteractToChangeStateData.h"
#include "game/level/kitchen/components/InteractToCreateOtherItemData.h"
#include "game/level/kitchen/components/InteractToHideData.h"
#include "game/level/kitchen/components/InteractToServeData.h"
#include "game/level/kitchen/components/ItemsFile.h"
#include "game/level/kitchen/components/RealPositionData.h"
#include "game/level/kitchen/components/RestaurantItemData.h"
#include "game/level/kitchen/components/SamePositionData.h"
#include "game/level/kitchen/components/ShowFoodTimerData.h"
#include "game/level/kitchen/components/SmokeItemData.h"
#include "game/level/kitchen/components/SoundMasterData.h"
#include "game/level/kitchen/components/SpecificScreenConfigData.h"
#include "game/level/kitchen/components/SpineCompleteData.h"
#include "game/level/kitchen/components/SplitData.h"
#include "game/level/kitchen/components/StateFlowData.h"
#include "game/level/kitchen/components/UpgradePositionsData.h"

#include <memory>
#include <optional>

namespace Gameplay {
	// Everything that the kitchen knows of one item before it is built: its graphic and the records of its components.
	// The loader fills one for each item; HierachyItem wires what they say.
	class RestaurantItemComponentsContainer {
	public:
		RestaurantItemComponentsContainer() = default;
		explicit RestaurantItemComponentsContainer(Object* object) : object_s(object) {}
		explicit RestaurantItemComponentsContainer(const ComponentData& data) { SetData(data); }

		// A template (Node), or a Sprite for items that are one picture. Items from the restaurant's atlas don't need it.
		Ref<Object> object_s;
		// The tags as the file has them. Their components are wired in this order.
		std::vector<std::string> componentOrderList;

		// Empty when the item has no such component.
		std::optional<RestaurantItemData> restaurantItemData;
		std::optional<CreateOtherItemWhenChangeStateData> createOtherItemWhenChangeStateData;
		std::optional<CreationConditionsData> creationConditionsData;
		std::optional<CreationSpineStateData> creationSpineStateData;
		std::optional<InteractToChangeStateData> interactToChangeStateData; // taken out once it is wired
		std::optional<InteractToCreateOtherItemData> interactToCreateOtherItemData;
		std::optional<InteractToHideData> interactToHideData;
		std::optional<InteractToServeData> interactToServeData;
		std::optional<StateFlowData> stateFlowData;
		std::optional<ShowFoodTimerData> showFoodTimerData;
		std::optional<ChangeStateToChangeStateData> changeStateToChangeStateData;
		std::optional<AnimationMeaningData> animationMeaningData;
		std::optional<ImageMeaningData> imageMeaningData;
		std::optional<SpecificScreenConfigData> specificScreenConfigData;
		std::optional<CoupleData> coupleData;
		std::optional<CollectionItemData> collectionItemData;
		std::optional<UpgradePositionsData> upgradePositions;
		std::optional<SamePositionData> samePositionData;
		std::optional<SplitData> splitData;
		std::optional<RealPositionData> realPositionData;
		std::optional<ChangeStateToChangeStateData> drinkFallData;
		std::optional<SpineCompleteData> spineComplete; // taken out once it is wired
		std::optional<SoundMasterData> soundMaster;
		std::optional<ImageByLevelData> imageByLevel;
		std::optional<SmokeItemData> smokeItemData;
		std::optional<HeatTimerConfigData> heatTimerData;

		// The tags.
		static constexpr const char* RI = "RestaurantItem";
		static constexpr const char* COIWCS = "CreateOtherItemWhenChangeState";
		static constexpr const char* CC = "CreationConditions";
		static constexpr const char* CSS = "CreationSpineState";
		static constexpr const char* ITCS = "InteractToChangeState";
		static constexpr const char* ITCOI = "InteractToCreateOtherItem";
		static constexpr const char* ITH = "InteractToHide";
		static constexpr const char* ITS = "InteractToServe";
		static constexpr const char* SF = "StateFlow";
		static constexpr const char* SFT = "ShowFoodTimer";
		static constexpr const char* CSTCS = "ChangeStateToChangeState";
		static constexpr const char* AM = "AnimationMeaning";
		static constexpr const char* IM = "ImageMeaning";
		static constexpr const char* SSC = "SpecificScreenConfig";
		static constexpr const char* C = "Couple";
		static constexpr const char* CI = "Gameplay.CollectionItem";
		static constexpr const char* UP = "Gameplay.UpgradePositions";
		static constexpr const char* SP = "SamePosition";
		static constexpr const char* S = "Split";
		static constexpr const char* RP = "RealPosition";
		static constexpr const char* DF = "Gameplay.DrinkFall";
		static constexpr const char* SC = "Gameplay.SpineComplete";
		static constexpr const char* SM = "Gameplay.SoundMaster";
		static constexpr const char* IBL = "Gameplay.ImageByLevel";
		static constexpr const char* SI = "SmokeItem";
		static constexpr const char* HT = "HeatTimerConfig";

		// Reads the records of all tags that it knows. Raises an error when one can't be read.
		void SetData(const ComponentData& data);
	};

	// All items of a kitchen by their names, in the order in which they are built.
	using ItemContainers = OrderedMap<std::string, std::shared_ptr<RestaurantItemComponentsContainer>>;
}
