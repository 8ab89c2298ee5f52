#include "game/level/kitchen/SpineTimescaleByItem.h"

#include "engine/values/Format.h"
#include "game/data/UpgradeCfg.h"
#include "game/foundation/ExceptionMan.h"
#include "game/level/APIManager.h"
#include "game/level/ConfigsManager.h"
#include "game/level/TovixUtilities.h"
#include "game/level/data/DataFile.h"
#include "game/level/kitchen/HierachyItem.h"
#include "game/level/testers/Hero.h"
#include "game/ui/effects/SpineController.h"

using Gameplay::Hero;

namespace {
	template <class... Items>
	Error Fault(const Items&... items) {
		return GlobalQuills::ExceptionMan::GetException("SpineTimescaleByItem", items...);
	}

	TimescaleDurations GetDurations(const HierachyItem& item, const QuillBarrow::SpineController* spineController) {
		TimescaleDurations durations;
		if (spineController) {
			durations = spineController->GetDefaultTimescaleDurations();
		} else if (item.Count() > 0) {
			durations = item.GetPart(0)->GetDefaultTimescaleDurations();
		}
		if (!durations) {
			throw Fault("Durations are null.");
		}
		return durations;
	}

	// The game's seconds that an animation stands for; its own length when it stands for none.
	float GetPlayTime(FOOD_TIMER_TYPE type, const UpgradeData& row, float ownLength) {
		switch (type) {
			case FOOD_TIMER_TYPE::COOKED: return float(row.burnTime);
			case FOOD_TIMER_TYPE::COOKING: return float(row.cookTime);
			default: return ownLength;
		}
	}

	void AddLevel(SpineTimescaleByItem& config, bool isEndless, const UpgradeData& row, const HierachyItem& item, const TimescaleDurations& durations) {
		const Hero* hero = Hero::Instance();
		const int index = int(config.level.size());
		SpineTimescaleByLevel& made = config.level.emplace_back();
		made.level = isEndless ? index + 1 : index;
		for (const auto& [animationName, duration] : *durations) {
			const float length = duration.GetOriginalDuration();
			const FOOD_TIMER_TYPE type = item.GetTimerTypeAtAnimation(animationName);
			const float time = GetPlayTime(type, row, length);
			if (type != FOOD_TIMER_TYPE::FOOD_TIMER_TYPE_COUNT && time <= 0) {
				throw Fault("Time config (Map / DB Endless) <= 0 at item: " + config.itemName + " (Data: " + config.GetUpgradeIndexItem() + ")",
					"Index: " + ToText(index), std::string(NameOf(type)), "anim key: " + animationName, "is endless: " + ToText(isEndless));
			}
			made.timeScales.push_back({animationName, time > 0 ? length / time : 1});
			if (hero && hero->logSetupSpineTimescale) {
				Log::Info(Format("{0}, level {1}: {2} of {3} s takes {4} s, speed {5}", config.itemName, made.level, animationName, length, time,
					made.timeScales.back().timescale));
			}
		}
	}
}

void SpineTimescaleByItem::UpdateLevels(const HierachyItem* item, const QuillBarrow::SpineController* spineController) {
	if (!level.empty()) {
		return;
	}
	const std::vector<UpgradeData>* upgrades = Gameplay::APIManager::Instance()->GetUpgradeDatas();
	if (!upgrades) {
		throw Fault("Upgrade data is null.");
	}
	if (!item) {
		throw Fault("Item is null at: " + itemName);
	}
	const TimescaleDurations durations = GetDurations(*item, spineController);
	const std::string upgradeName = Gameplay::ConfigsManager::Instance()->GetUpgradeNameFromItemName(GetUpgradeIndexItem());
	// Items whose upgrade has another name have no rows here: their animations keep their own speeds.
	const int count = UpgradeCfg::UpgradeNumber(upgrades, GetUpgradeIndexItem());
	for (int i = 0; i < count; i++) {
		const UpgradeData* row = Gameplay::TovixUtilities::GetUpgradeData(*upgrades, upgradeName, i);
		if (!row) {
			throw Fault("Upgrade data is null at item: " + GetUpgradeIndexItem(), "Upgrade index: " + ToText(i), "Configing item: " + itemName);
		}
		AddLevel(*this, false, *row, *item, durations);
	}
}

void SpineTimescaleByItem::UpdateLevels_Endless(const std::vector<DataRowEndless>& steps, const HierachyItem& item,
	const QuillBarrow::SpineController* spineController) {
	if (!level.empty()) {
		return;
	}
	const TimescaleDurations durations = GetDurations(item, spineController);
	std::erase_if(*durations, [&](const auto& entry) { return item.GetTimerTypeAtAnimation(entry.first) != FOOD_TIMER_TYPE::COOKED; });
	if (durations->empty()) {
		throw Fault("You should not put this item at config endless: ", itemName);
	}
	for (const DataRowEndless& step : steps) {
		UpgradeData row;
		row.burnTime = step.gameplay.TimeBurn; // the only time that a step changes
		AddLevel(*this, true, row, item, durations);
	}
}
