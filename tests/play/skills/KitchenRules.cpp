#include "tests/play/skills/KitchenRules.h"

#include "engine/storage/Json.h"
#include "game/level/GameplayManager.h"
#include "game/level/LoadRestaurantManager.h"
#include "game/level/TovixUtilities.h"
#include "game/level/kitchen/RestaurantItemComponentsContainer.h"
#include "game/level/kitchen/components/ItemsFile.h"

#include <algorithm>
#include <map>

using Tags = Gameplay::RestaurantItemComponentsContainer;

namespace {
	template <class Record>
	Record Get(const ComponentData& data, const char* tag) {
		auto found = std::ranges::find(data.types, tag);
		return found == data.types.end() ? Record() : Json::Read<Record>(data.datas[found - data.types.begin()]).value();
	}
}

KitchenRules KitchenRules::Read() {
	const std::string& path = LoadRestaurantManager::ItemsFilepath;
	bool isBuiltIn = !LoadRestaurantManager::LoadResourceFromLocal(Gameplay::GameplayManager::CurrentRestaurant);
	auto file = Json::Read<ItemsFile>(Gameplay::TovixUtilities::ReadDataFile(path, isBuiltIn).value()).value();
	KitchenRules rules;
	for (const ItemComponent& item : file.items) {
		rules.ReadItem(item.item, Json::Read<ComponentData>(item.data).value());
	}
	return rules;
}

void KitchenRules::ReadItem(const std::string& item, const ComponentData& data) {
	for (const AnimationMeaningInfo& meaning : Get<AnimationMeaningData>(data, Tags::AM).meanings) {
		if (meaning.type == ANIMATION_MEANING_TYPE::IS_BURNT) {
			burnt.push_back({item, meaning.animation});
		}
	}
	for (const ShowFoodTimerInfo& gauge : Get<ShowFoodTimerData>(data, Tags::SFT).configs) {
		if (gauge.type == FOOD_TIMER_TYPE::COOKED) {
			ready.push_back({item, gauge.animName});
		}
	}
	for (const StateFlowInfo& flow : Get<StateFlowData>(data, Tags::SF).flows) {
		if (std::ranges::find(burnt, flow.toAnimation, &Food::state) == burnt.end()) {
			steps.push_back({item, flow.fromAnimation, flow.toAnimation});
		}
	}
	for (const char* tag : {Tags::CSTCS, Tags::DF}) {
		for (const ChangeStateToChangeStateInfo& link : Get<ChangeStateToChangeStateData>(data, tag).flows) {
			steps.push_back({.item = link.targetName, .from = link.targetAnimationFrom.name, .to = link.targetAnimationTo, .after = item, .afterState = link.thisAnimation.name});
		}
	}
	for (const InteractToServeInfo& rule : Get<InteractToServeData>(data, Tags::ITS).interactions) {
		servings.push_back({rule.serveItemName, {item, rule.ownerAnimation.name}});
	}
	for (const SpineStateByInteractionInfo& rule : Get<InteractToChangeStateData>(data, Tags::ITCS).interactions) {
		bool isDish = std::ranges::any_of(servings, [&](const Serving& serving) { return serving.food.item == item && serving.food.state == rule.thisItemState.name; });
		if (rule.targetItemName == "Trash" && isDish) {
			unwanted.push_back({item, rule.thisItemState.name});
		} else if (rule.type != USER_INTERACTION_TYPE::DOUBLE_CLICK) {
			bool isSelf = rule.targetItemName.empty();
			steps.push_back({isSelf ? item : rule.targetItemName, isSelf ? rule.thisItemState.name : rule.targetAnim_From, rule.targetAniName_To, item, rule.thisItemState.name});
		}
	}
	for (const CreateItemByInteractionInfo& rule : Get<InteractToCreateOtherItemData>(data, Tags::ITCOI).interactions) {
		steps.push_back({rule.itemName, "", "", item, rule.ownerAnimationName});
	}
}

KitchenRules::Way KitchenRules::FindDeeds(const Food& food) const {
	Way deeds;
	for (const Step& step : steps) {
		if (step.touched == food.item && step.when == food.state) {
			deeds.push_back(&step);
		}
	}
	return deeds;
}

bool KitchenRules::FindWay(const std::string& item, const std::string& from, const std::string& to, Way& way) const {
	std::map<std::string, const Step*> last = {{from, nullptr}}; // the step that leads to a state
	std::vector<std::string> found = {from};
	for (size_t i = 0; i < found.size() && !last.contains(to); i++) {
		for (const Step& step : steps) {
			if (step.item == item && step.from == found[i] && !last.contains(step.to)) {
				last[step.to] = &step;
				found.push_back(step.to);
			}
		}
	}
	if (!last.contains(to)) {
		return false;
	}
	way.clear();
	for (const Step* step = last[to]; step; step = last[step->from]) {
		way.insert(way.begin(), step);
	}
	return true;
}

const KitchenRules::Step* KitchenRules::FindBirth(const std::string& item) const {
	auto found = std::ranges::find_if(steps, [&](const Step& step) { return step.item == item && step.from.empty(); });
	return found == steps.end() ? nullptr : &*found;
}
