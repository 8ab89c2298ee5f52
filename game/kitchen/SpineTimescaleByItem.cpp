#include "game/kitchen/SpineTimescaleByItem.h"

#include "engine/values/Format.h"
#include "game/data/UpgradeCfg.h"
#include "game/foundation/ExceptionMan.h"
#include "game/kitchen/HierachyItem.h"
#include "game/level/APIManager.h"
#include "game/level/ConfigsManager.h"
#include "game/level/TovixUtilities.h"
#include "game/level/data/DataFile.h"
#include "game/tools/Hero.h"
#include "game/ui/effects/SpineController.h"

using Gameplay::Hero;

namespace {
	template <class... Items>
	Error Fault(const Items&... items) {
		return GlobalQuills::ExceptionMan::GetException("SpineTimescaleByItem", items...);
	}

	TimescaleDurations GetDurations(const HierachyItem& item, const QuillBarrow::SpineController* spineController) {
		if (spineController) {
			return spineController->GetDefaultTimescaleDurations();
		}
		return item.Count() > 0 ? item.GetPart(0)->GetDefaultTimescaleDurations() : nullptr;
	}

	// The game's seconds that an animation stands for; its own length when it stands for none.
	float GetPlayTime(FOOD_TIMER_TYPE type, const UpgradeData& row, float ownLength) {
		switch (type) {
			case FOOD_TIMER_TYPE::COOKED: return float(row.burnTime);
			case FOOD_TIMER_TYPE::COOKING: return float(row.cookTime);
			default: return ownLength;
		}
	}
}

void SpineTimescaleByItem::UpdateLevels(const std::vector<DataRowEndless>* rows, HierachyItem* item, QuillBarrow::SpineController* spineController) {
	if (!level.empty()) {
		return;
	}
	const std::vector<UpgradeData>* upgrades = rows ? nullptr : Gameplay::APIManager::Instance()->GetUpgradeDatas();
	if (!rows && !upgrades) {
		throw Fault("Upgrade data is null.");
	}
	if (!item) {
		throw Fault("Item is null at: " + itemName);
	}
	TimescaleDurations durations = GetDurations(*item, spineController);
	if (!durations) {
		throw Fault("Durations are null.");
	}
	if (rows) { // steps without end change only how soon food burns
		std::erase_if(*durations, [&](const auto& entry) { return item->GetTimerTypeAtAnimation(entry.first) != FOOD_TIMER_TYPE::COOKED; });
		if (durations->empty()) {
			throw Fault("You should not put this item at config endless: ", itemName);
		}
	}

	const Hero* hero = Hero::Instance();
	int count = rows ? int(rows->size()) : UpgradeCfg::UpgradeNumber(upgrades, GetUpgradeIndexItem());
	std::string upgradeName = rows ? "" : Gameplay::ConfigsManager::Instance()->GetUpgradeNameFromItemName(GetUpgradeIndexItem());
	for (int i = 0; i < count; i++) {
		const UpgradeData* row = rows ? nullptr : Gameplay::TovixUtilities::GetUpgradeData(*upgrades, upgradeName, i);
		if (!rows && !row) {
			throw Fault("Upgrade data is null at item: " + GetUpgradeIndexItem(), "Upgrade index: " + ToText(i), "Configing item: " + itemName);
		}
		SpineTimescaleByLevel& made = level.emplace_back();
		made.level = rows ? i + 1 : i;
		for (const auto& [animationName, duration] : *durations) {
			float length = duration.GetOriginalDuration();
			FOOD_TIMER_TYPE type = item->GetTimerTypeAtAnimation(animationName);
			float time = rows ? float((*rows)[i].gameplay.TimeBurn) : GetPlayTime(type, *row, length);
			if (type != FOOD_TIMER_TYPE::FOOD_TIMER_TYPE_COUNT && time <= 0) {
				throw Fault("Time config (Map / DB Endless) <= 0 at item: " + itemName + " (Data: " + GetUpgradeIndexItem() + ")", "Index: " + ToText(i),
					std::string(NameOf(type)), "anim key: " + animationName, "is endless: " + ToText(rows != nullptr));
			}
			made.timeScales.push_back({animationName, time > 0 ? length / time : 1});
			if (hero && hero->logSetupSpineTimescale) {
				Log::Info(Format("{0}, level {1}: {2} of {3} s takes {4} s, speed {5}", itemName, made.level, animationName, length, time, made.timeScales.back().timescale));
			}
		}
	}
}
