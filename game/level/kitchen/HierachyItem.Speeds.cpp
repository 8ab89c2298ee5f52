/*
 * Works out how fast an item's animations run and hands the result to its parts. ReadSpeeds fills
 * one map, timescaleDurationsFromConfig, from the upgrade tables; flash fry and lessons change
 * copies of it, so the normal speeds stay at hand. The map has to exist before a copy can be made.
 * usingSpineTimeSpecific then tells the gauges whether a lesson's speeds are in force.
 */
#include "game/level/kitchen/HierachyItem.h"

#include "engine/core/Log.h"
#include "game/foundation/CheatManager.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/kitchen/RestaurantItemComponentsContainer.h"
#include "game/level/kitchen/RestaurantUpgradeManager.h"
#include "game/level/kitchen/SpecificSpineTimeConfig.h"
#include "game/ui/effects/SpineController.h"

#include <algorithm>

using Speeds = QuillBarrow::SpineController::Timescales;

namespace {
	// What flash fry hastens.
	std::set<std::string> GetBoostedAnimations(const Gameplay::RestaurantItemComponentsContainer& container) {
		// A set, since a name must be shortened once: with a multiplier of 3, a name handled twice
		// would go from 6 seconds to 2 and then to 0.67.
		std::set<std::string> names;
		// Gauges take precedence: an item that has their record is not searched for animation
		// meanings, even if none of its gauges is for cooking.
		if (container.showFoodTimerData) {
			for (const ShowFoodTimerInfo& config : container.showFoodTimerData->configs) {
				if (config.type == FOOD_TIMER_TYPE::COOKING) {
					names.insert(config.animName);
				}
			}
		} else if (container.animationMeaningData) {
			for (const AnimationMeaningInfo& meaning : container.animationMeaningData->meanings) {
				if (meaning.type == ANIMATION_MEANING_TYPE::IS_MULTI_SPEED_WHEN_FLASH_FRY) {
					names.insert(meaning.animation);
				}
			}
		}
		return names;
	}

	void Apply(const SpecificSpineTimeConfig& config, QuillBarrow::SpineTimescaleDuration& speed) {
		// With both values set neither is applied, and with neither set the speed stays as the
		// tables gave it.
		if (config.playTime > 0 && config.multi > 0) {
			Log::Error("[UpdateTimescaleDurationsFrom_Specific] This config has both Play Time and Multi greater than 0 (Only one is allowed). Anim name: "
				+ config.animName + ", item: " + config.itemName);
		} else if (config.playTime > 0) {
			speed.SetDuration(config.playTime);
		} else if (config.multi > 0) {
			speed.SetTimescale(config.multi);
		}
	}
}

void HierachyItem::ReadSpeeds(const QuillBarrow::SpineController& skeleton) {
	// The skeleton's defaults supply the list of animations the first time. Later calls write new
	// speeds into the same map.
	if (!timescaleDurationsFromConfig) {
		timescaleDurationsFromConfig = skeleton.GetDefaultTimescaleDurations();
	}
	const float factor = QuillBarrow::CheatManager::GetValue(CHEAT_TAG::MULTI_SPINE_TIME, 1.f);
	for (auto& [animationName, speed] : *timescaleDurationsFromConfig) {
		speed.SetTimescale(factor * Gameplay::RestaurantUpgradeManager::Instance()->GetAnimationTimeScale(Name, animationName));
	}
}

void HierachyItem::SetSpeeds(const TimescaleDurations& speeds, bool isInstant) {
	for (const auto& part : parts) {
		part->SetTimescaleOnStartData(speeds, isInstant);
	}
}

void HierachyItem::UpdateSpeeds(bool isInstant) {
	if (!IsSpine()) {
		return;
	}
	ReadSpeeds(*parts[0]->GetSpine());
	const bool isFlashFry = Gameplay::GameplayManager::Instance()->IsUsingBoost(BOOST_TYPE::FLASH_FRY);
	// When the booster is over, the plain map is handed out again, so nothing has to be reckoned
	// back.
	SetSpeeds(isFlashFry ? GetFlashFrySpeeds() : timescaleDurationsFromConfig, isInstant);
	usingSpineTimeSpecific = false;
}

TimescaleDurations HierachyItem::GetFlashFrySpeeds() const {
	auto speeds = std::make_shared<Speeds>(*timescaleDurationsFromConfig);
	for (const std::string& animationName : GetBoostedAnimations(*container_s)) {
		auto speed = speeds->find(animationName);
		if (speed == speeds->end()) {
			throw Error(Name + " UpdateTimescaleDurationsFrom_BoostTime - Not found anim: " + animationName);
		}
		// Shortens what the upgrade and the cheat have already made of the duration: 6 seconds
		// with a multiplier of 3 become 2.
		speed->second.SetDuration(GetFlashFryTime(speed->second.GetDuration()));
	}
	return speeds;
}

void HierachyItem::RegisterTimescaleOnStartAnimation(QuillBarrow::SpineController* spineController) {
	if (Gameplay::RestaurantUpgradeManager::Instance()->HasSpineTimescaleUpgrade(Name)) {
		ReadSpeeds(*spineController);
		spineController->SetTimescaleOnStartData(timescaleDurationsFromConfig);
	}
}

void HierachyItem::UpdateTimescaleDurationsFrom_Specific(const std::vector<SpecificSpineTimeConfig>& configs) {
	if (!timescaleDurationsFromConfig) {
		Log::Error("[UpdateTimescaleDurationsFrom_Specific] Can't set spine time b/c timescaleDurationsFromConfig is null, item: " + Name);
		return;
	}
	// Starts from the tables' speeds and not from the current ones, so one lesson doesn't build on
	// another and flash fry plays no part.
	auto speeds = std::make_shared<Speeds>(*timescaleDurationsFromConfig);
	for (auto& [animationName, speed] : *speeds) {
		// The first config for an animation counts. The item name isn't compared, so the caller
		// must pass configs meant for this item.
		auto config = std::ranges::find(configs, animationName, &SpecificSpineTimeConfig::animName);
		if (config != configs.end()) {
			Apply(*config, speed);
		}
	}
	SetSpeeds(speeds, false);
	usingSpineTimeSpecific = true;
}

// --- nothing calls these yet ---

void HierachyItem::CheckAndUpdateTimescaleDurationsFrom_Config(bool setToAllParts) {
	if (!IsSpine()) {
		return;
	}
	ReadSpeeds(*parts[0]->GetSpine());
	usingSpineTimeSpecific = false;
	if (setToAllParts) {
		SetSpeeds(timescaleDurationsFromConfig, false);
	}
}
