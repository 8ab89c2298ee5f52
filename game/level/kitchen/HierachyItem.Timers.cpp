/*
 * Reckons how long food takes to cook and to burn, and shows, converts or hides the gauges that
 * tell the player. UpdateCookTime stores both times when a level is set up; GetFoodTimerPlayTime
 * turns them into the seconds of one gauge, with the cheat, flash fry and a lesson's speeds taken
 * into account. The gauges themselves are run by GeneralResourcesManager, which is told the item's
 * name and the part's index. The lookups in between read the item's records to say what an
 * animation stands for.
 */
#include "game/level/kitchen/HierachyItem.h"

#include "engine/values/Format.h"
#include "game/data/UpgradeCfg.h"
#include "game/foundation/CheatManager.h"
#include "game/level/APIManager.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayDataManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/TovixUtilities.h"
#include "game/level/kitchen/GeneralResourcesManager.h"
#include "game/level/kitchen/RestaurantController.h"
#include "game/level/kitchen/RestaurantUpgradeManager.h"
#include "game/tutorials/TutorialManager.h"
#include "game/ui/effects/SpineTimescaleDuration.h"

#include <algorithm>

using Gameplay::ConfigsManager;
using Gameplay::GameplayManager;

namespace {
	using Container = Gameplay::RestaurantItemComponentsContainer;

	// The gauge of exactly this animation.
	const ShowFoodTimerInfo* FindConfig(const Container& container, const std::string& animationName) {
		// The result points into the record's own list, so it must not be kept beyond a change of
		// that list.
		if (!container.showFoodTimerData) {
			return nullptr;
		}
		const auto& configs = container.showFoodTimerData->configs;
		auto found = std::ranges::find(configs, animationName, &ShowFoodTimerInfo::animName);
		return found == configs.end() ? nullptr : &*found;
	}

	bool HasConfig(const Container& container, const std::string& animationName, FOOD_TIMER_TYPE type) {
		// Looks at all entries with this name, whereas FindConfig stops at the first, whatever its
		// type.
		return container.showFoodTimerData && std::ranges::any_of(container.showFoodTimerData->configs, [&](const ShowFoodTimerInfo& config) {
			return config.animName == animationName && config.type == type;
		});
	}
}

// --- times ---

bool HierachyItem::UpdateCookTime() {
	const auto& data = container_s->showFoodTimerData;
	if (!data) {
		return false;
	}
	// An item can borrow the times of another one. The upgrade's name and index are then those of
	// the other item, while errors still show this item's name.
	const std::string& timesOf = data->playTimeByItem.empty() ? Name : data->playTimeByItem;
	std::string upgradeName = ConfigsManager::Instance()->GetUpgradeNameFromItemName(timesOf);
	int index = Gameplay::RestaurantUpgradeManager::Instance()->GetUpgradeIndex(upgradeName);
	const std::vector<UpgradeData>* rows = Gameplay::APIManager::Instance()->GetUpgradeDatas();
	// A missing table and a missing row both end as null here and raise the same error below.
	const UpgradeData* row = rows ? Gameplay::TovixUtilities::GetUpgradeData(*rows, upgradeName, index) : nullptr;
	if (!row) {
		throw Error(Format("{0}: Can not UpdateCookTime(). Upgrade data (Map) is null at: {1}. Upgrade index: {2}", Name, upgradeName, index));
	}
	cookingTime = float(row->cookTime);
	// In endless mode the burning time comes from the current step and not from the upgrade.
	// Without a step, cookedTime keeps its earlier value.
	if (!GameplayManager::IsEndless) {
		cookedTime = float(row->burnTime);
	} else if (const auto* step = Gameplay::GameplayDataManager::Instance()->GetCurrentGameplayDataRowEndless()) {
		cookedTime = float(step->TimeBurn);
	}
	return true;
}

float HierachyItem::GetFlashFryTime(float cookingTime) {
	const Configs& configs = ConfigsManager::Instance()->Main();
	// The multiplier goes before the fixed time. With a multiplier of 3, 12 seconds become 4; with
	// a multiplier below 1 and a fixed time of 2, any cooking time becomes 2. A multiplier of
	// exactly 1 leaves the time as it is, and the fixed one is not used.
	if (configs._FlashFryCookingMultiValue >= 1) {
		return cookingTime / configs._FlashFryCookingMultiValue;
	}
	if (configs._FlashFryCookingTimeValue > 0) {
		return configs._FlashFryCookingTimeValue;
	}
	throw Error("WholeConfigs doesn't say how long flash fry takes");
}

float HierachyItem::GetFoodTimerPlayTime(FOOD_TIMER_TYPE& type, const std::string& animationName) const {
	float factor = QuillBarrow::CheatManager::GetValue(CHEAT_TAG::MULTI_SPINE_TIME, 1.f);
	float time;
	// The type is read and may be changed, so callers pass a fresh copy of the config's type:
	// BOOST_TIME given back in would count as not cooking and get the burning time. With a cheat
	// factor of 2, a cookingTime of 6 gives a gauge of 3 seconds.
	if (type != FOOD_TIMER_TYPE::COOKING) {
		time = cookedTime / factor;
	} else if (GameplayManager::Instance()->IsUsingBoost(BOOST_TYPE::FLASH_FRY)) {
		type = FOOD_TIMER_TYPE::BOOST_TIME;
		time = GetFlashFryTime(cookingTime);
	} else {
		time = cookingTime / factor;
	}
	// Comes last, so that a lesson's speed wins over flash fry too. The type stays BOOST_TIME in
	// that case.
	return GetOverrideTimeWhenUsingSpecificSpineTime(time, animationName);
}

HierachyItem::Gauge HierachyItem::ShowGauge(const HierachyItemPart& part, const ShowFoodTimerInfo& config, float start, bool isBeforeStart) const {
	Gauge gauge{config.type};
	// Must come before the gauge is shown, since it can turn gauge.type into BOOST_TIME, and both
	// the gauge and the caller need the final type.
	gauge.seconds = GetFoodTimerPlayTime(gauge.type, part.GetAnimationName());
	GeneralResourcesManager::Instance()->ShowFoodTimer(Name, part.SiblingIndex, gauge.type, gauge.seconds, config.offWhenCompleted, start, isBeforeStart);
	return gauge;
}

float HierachyItem::GetOverrideTimeWhenUsingSpecificSpineTime(float defaultTime, const std::string& animationName) const {
	// The first part answers for all of them, because SetSpeeds gives every part the same map.
	TimescaleDurations speeds = usingSpineTimeSpecific && !parts.empty() ? parts[0]->GetCurrentTimescaleOnStartData() : nullptr;
	if (!speeds) {
		return defaultTime;
	}
	auto speed = speeds->find(animationName);
	// An animation that the map doesn't know keeps the time worked out from the tables.
	return speed == speeds->end() ? defaultTime : speed->second.GetDuration();
}

// --- what animations stand for ---

FOOD_TIMER_TYPE HierachyItem::GetTimerTypeAtAnimation(const std::string& animationName) const {
	// The records are asked in order of precedence: a gauge decides before a meaning, and a
	// meaning before smoke.
	if (const ShowFoodTimerInfo* config = FindConfig(*container_s, animationName)) {
		return config->type;
	}
	if (const auto& data = container_s->animationMeaningData) {
		auto meaning = std::ranges::find(data->meanings, animationName, &AnimationMeaningInfo::animation);
		if (meaning != data->meanings.end() && meaning->type == ANIMATION_MEANING_TYPE::IS_MULTI_SPEED_WHEN_FLASH_FRY) {
			return FOOD_TIMER_TYPE::COOKING;
		}
	}
	if (const auto& data = container_s->smokeItemData) {
		auto smoke = std::ranges::find(data->smokeItemNameAnimDefines, animationName, &SmokeItemInfo::animName);
		if (smoke != data->smokeItemNameAnimDefines.end()) {
			return smoke->type;
		}
	}
	// Stands for no type at all; callers have to compare with it before they use the result.
	return FOOD_TIMER_TYPE::FOOD_TIMER_TYPE_COUNT;
}

FOOD_TIMER_TYPE HierachyItem::GetFoodTimerTypeByAnimName(const std::string& animationName, FOOD_TIMER_TYPE defaultType) const {
	// Calling this for an item without gauges is an error, while an unknown animation of an item
	// with gauges just gets the default.
	if (!container_s->showFoodTimerData) {
		throw Error("[GetAnimFoodTimerType] This item not has ShowFoodTimer component! " + Name);
	}
	const ShowFoodTimerInfo* config = FindConfig(*container_s, animationName);
	return config ? config->type : defaultType;
}

bool HierachyItem::IsCookedAnimation(const std::string& animationName) const {
	return HasConfig(*container_s, animationName, FOOD_TIMER_TYPE::COOKED);
}

bool HierachyItem::IsBurntAnim(const std::string& animationName) const {
	const auto& data = container_s->animationMeaningData;
	// The flow record is required as well, since it is what leads from burnt food back to the
	// state before it.
	return data && container_s->stateFlowData && data->Has(animationName, ANIMATION_MEANING_TYPE::IS_BURNT);
}

std::string HierachyItem::GetPreviousAnimFromDestinationAnim(const std::string& animationName) const {
	const auto& data = container_s->stateFlowData;
	if (!data) {
		return {};
	}
	// Follows the flow backwards: if "ready" leads to "burnt", asking for "burnt" gives "ready".
	// Where several flows end in the same animation, the first in the list is taken.
	auto flow = std::ranges::find(data->flows, animationName, &StateFlowInfo::toAnimation);
	return flow == data->flows.end() ? std::string() : flow->fromAnimation;
}

// --- boosters, tutorials and the second chance ---

bool HierachyItem::FoodCannotBurn() {
	return GameplayManager::Instance()->IsUsingBoost(BOOST_TYPE::TEFLON) || Gameplay::TutorialManager::FoodNotBurnt;
}

void HierachyItem::CheckAndHideAllTimersWhenUsingBoostNoBurnt() {
	for (const auto& part : parts) {
		// Gauges of food that is still cooking stay, because those animations don't lead to burnt
		// food.
		if (part->IsActive() && beforeBurntAnimations.contains(part->GetAnimationName())) {
			GeneralResourcesManager::Instance()->HideFoodTimer(Name, part->SiblingIndex);
		}
	}
}

void HierachyItem::ShowTimersOfFoodThatBurnsAgain() {
	for (const auto& part : parts) {
		std::string animationName = part->GetAnimationName();
		if (!part->IsActive() || !beforeBurntAnimations.contains(animationName)) {
			continue;
		}
		if (const ShowFoodTimerInfo* config = container_s->showFoodTimerData->Find(animationName)) {
			// The gauge starts at the progress of the animation, so the two end together. A
			// negative progress counts as the beginning.
			ShowGauge(*part, *config, std::max(part->GetSpinePercent(), 0.f));
		}
	}
}

void HierachyItem::ConvertToBoostTimeOrBackToNormal() {
	for (const auto& part : parts) {
		std::string animationName = part->GetAnimationName();
		// Hidden parts and animations without a gauge both give null and are passed over.
		const ShowFoodTimerInfo* config = part->IsActive() ? FindConfig(*container_s, animationName) : nullptr;
		if (!config || config->type != FOOD_TIMER_TYPE::COOKING) {
			continue;
		}
		// Without the booster food takes its usual time again, and the gauge with it.
		FOOD_TIMER_TYPE type = config->type;
		// One call serves both directions, as it asks whether the booster is in use at this
		// moment. The booster must therefore be switched before this runs. The changed type is
		// dropped; the time is what is handed on.
		float time = GetFoodTimerPlayTime(type, animationName);
		GeneralResourcesManager::Instance()->ConvertToBoostTimeOrBackToNormal(Name, part->SiblingIndex, time, config->offWhenCompleted);
	}
}

void HierachyItem::SetStartSpinePercentWithFoodTimer(float percent, HierachyItemPart* part) {
	if (percent <= 0) {
		return;
	}
	if (!part->IsSpine()) {
		throw Error("(Maybe from Tut) SetStartSpinePercentWithFoodTimer can not set cuz this item is not Spine! " + Name);
	}
	// The pose takes whole percents, cut off and not rounded, while the gauge gets the exact
	// share: 0.255 poses the part at 25 and starts the gauge at 0.255.
	part->SetPoseAtPercent(int(percent * 100));
	const auto& data = container_s->showFoodTimerData;
	if (const ShowFoodTimerInfo* config = data ? data->Find(part->GetAnimationName()) : nullptr) {
		constexpr bool BEFORE_START = true;
		ShowGauge(*part, *config, percent, BEFORE_START);
	}
}

void HierachyItem::ResetAllPartsToCookedAnimation() {
	if (!container_s->showFoodTimerData || !IsSpine()) {
		return;
	}
	for (const auto& part : parts) {
		std::string animationName = part->GetAnimationName();
		std::string cooked;
		// Food that is ready keeps its animation and burnt food goes back one step. Anything else,
		// such as food still cooking, leaves the name empty and isn't touched.
		if (IsCookedAnimation(animationName)) {
			cooked = animationName;
		} else if (IsBurntAnim(animationName)) {
			cooked = GetPreviousAnimFromDestinationAnim(animationName);
		}
		if (part->IsActive() && !cooked.empty()) {
			part->SetState(cooked);
			// The part is back in its cooked state by now, so a burning that was still pending for
			// it is called off.
			part->CancelLeanDelayBurnt();
		}
	}
}

// --- nothing calls these yet ---

bool HierachyItem::IsCookingAnimation(const std::string& animationName) const {
	return HasConfig(*container_s, animationName, FOOD_TIMER_TYPE::COOKING);
}

std::string HierachyItem::GetCookedAnimationOfCooking(const std::string& cookingAnimation) const {
	const auto& data = container_s->stateFlowData;
	if (!data || !IsCookingAnimation(cookingAnimation)) {
		return {};
	}
	// The counterpart of GetPreviousAnimFromDestinationAnim, following the flow forwards: from
	// "cooking" to "ready". The first flow that leaves the animation is taken.
	auto flow = std::ranges::find(data->flows, cookingAnimation, &StateFlowInfo::fromAnimation);
	return flow == data->flows.end() ? std::string() : flow->toAnimation;
}
