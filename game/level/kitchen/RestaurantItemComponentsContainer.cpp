#include "game/level/kitchen/RestaurantItemComponentsContainer.h"

#include "engine/storage/Json.h"
#include "game/level/LoadRestaurantManager.h"

#include <algorithm>

namespace Gameplay {
	namespace {
		using Container = RestaurantItemComponentsContainer;

		template <auto Slot>
		void Read(Container& container, const std::string& text) {
			auto& slot = container.*Slot;
			slot = Json::Read<typename std::remove_reference_t<decltype(slot)>::value_type>(text);
		}

		// Every kind of component. A new one needs its tag and its slot in the container and a line here; if it does something by
		// itself, also a line in HierachyItem.Events.cpp.
		const struct {
			std::string_view tag;
			void (*read)(Container& container, const std::string& text);
		} components[] = {
			{Container::RI, Read<&Container::restaurantItemData>},
			{Container::COIWCS, Read<&Container::createOtherItemWhenChangeStateData>},
			{Container::CC, Read<&Container::creationConditionsData>},
			{Container::CSS, Read<&Container::creationSpineStateData>},
			{Container::ITCS, Read<&Container::interactToChangeStateData>},
			{Container::ITCOI, Read<&Container::interactToCreateOtherItemData>},
			{Container::ITH, Read<&Container::interactToHideData>},
			{Container::ITS, Read<&Container::interactToServeData>},
			{Container::SF, Read<&Container::stateFlowData>},
			{Container::SFT, Read<&Container::showFoodTimerData>},
			{Container::CSTCS, Read<&Container::changeStateToChangeStateData>},
			{Container::AM, Read<&Container::animationMeaningData>},
			{Container::IM, Read<&Container::imageMeaningData>},
			{Container::SSC, Read<&Container::specificScreenConfigData>},
			{Container::C, Read<&Container::coupleData>},
			{Container::CI, Read<&Container::collectionItemData>},
			{Container::UP, Read<&Container::upgradePositions>},
			{Container::SP, Read<&Container::samePositionData>},
			{Container::S, Read<&Container::splitData>},
			{Container::RP, Read<&Container::realPositionData>},
			{Container::DF, Read<&Container::drinkFallData>},
			{Container::SC, Read<&Container::spineComplete>},
			{Container::SM, Read<&Container::soundMaster>},
			{Container::IBL, Read<&Container::imageByLevel>},
			{Container::SI, Read<&Container::smokeItemData>},
			{Container::HT, Read<&Container::heatTimerData>},
		};
	}

	// A tag that stands twice counts once: the first record is the one.
	void RestaurantItemComponentsContainer::SetData(const ComponentData& data) {
		componentOrderList = data.types;
		for (const auto& component : components) {
			auto place = std::ranges::find(data.types, component.tag);
			if (place == data.types.end()) {
				continue;
			}
			try {
				component.read(*this, data.datas.at(place - data.types.begin()));
			} catch (const std::exception& error) {
				throw Error(std::string("Error: ") + error.what() + ", path: " + LoadRestaurantManager::ItemsFilepath);
			}
		}
	}
}
