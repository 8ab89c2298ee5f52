/*
 * Answers as if no animation were a cooking, cooked or burnt one. Times fall back to the
 * cookingTime field or the caller's default, and lookups of related animations give empty names.
 */
#include "game/kitchen/HierachyItem.h"

void HierachyItem::CheckAndHideAllTimersWhenUsingBoostNoBurnt() {}
void HierachyItem::ConvertToBoostTimeOrBackToNormal() {}
void HierachyItem::SetStartSpinePercentWithFoodTimer(float, HierachyItemPart*) {}
void HierachyItem::ResetAllPartsToCookedAnimation() {}

bool HierachyItem::UpdateCookTime() {
	return false;
}

// The timer type comes in by reference but isn't written, so the caller's value stays as it was.
float HierachyItem::GetFoodTimerPlayTime(FOOD_TIMER_TYPE&, const std::string&) const {
	return cookingTime;
}

float HierachyItem::GetOverrideTimeWhenUsingSpecificSpineTime(float defaultTime, const std::string&) const {
	return defaultTime;
}

FOOD_TIMER_TYPE HierachyItem::GetTimerTypeAtAnimation(const std::string&) const {
	// COUNT is the same value that GeneralResourcesManager::FoodTimerInState matches.
	return FOOD_TIMER_TYPE::FOOD_TIMER_TYPE_COUNT;
}

FOOD_TIMER_TYPE HierachyItem::GetFoodTimerTypeByAnimName(const std::string&, FOOD_TIMER_TYPE defaultType) const {
	return defaultType;
}

bool HierachyItem::IsCookingAnimation(const std::string&) const {
	return false;
}

bool HierachyItem::IsCookedAnimation(const std::string&) const {
	return false;
}

bool HierachyItem::IsBurntAnim(const std::string&) const {
	return false;
}

std::string HierachyItem::GetCookedAnimationOfCooking(const std::string&) const {
	return {};
}

std::string HierachyItem::GetPreviousAnimFromDestinationAnim(const std::string&) const {
	return {};
}
