#include "game/tutorials/TutorialData.h"

#include "game/foundation/ExceptionMan.h"
#include "game/level/kitchen/HierachyItem.h"
#include "game/level/kitchen/RestaurantController.h"
#include "game/level/kitchen/RestaurantUpgradeManager.h"

#include <algorithm>

using GlobalQuills::ExceptionMan::GetException;

bool TutorialStep::CreateSpineWithOtherItemUpgrade::IsValid() const {
	static const std::string CASE = "[TutStep - AlreadyItem - PlaySpineWithConditions] ";
	if (animName.empty()) {
		throw GetException(CASE + "animName is null");
	}
	for (size_t i = 0; i < upgradeItemName.size(); i++) {
		Gameplay::RestaurantController* kitchen = Gameplay::RestaurantController::Instance();
		HierachyItem* item = kitchen ? kitchen->TryGetHierachyItem(upgradeItemName[i]) : nullptr;
		if (!item) {
			throw GetException(CASE + "not found item " + upgradeItemName[i]);
		}
		int wanted = i < upgradeIndex.size() ? upgradeIndex[i] : -1;
		if (Gameplay::RestaurantUpgradeManager::Instance()->GetUpgradeIndex(item->Name) == wanted) {
			return true;
		}
	}
	return upgradeItemName.empty();
}

std::string TutorialStep::PlaySpineWithConditions::CurrentAnim() const {
	if (cases.empty()) {
		throw GetException("cases is null");
	}
	auto valid = std::ranges::find_if(cases, &CreateSpineWithOtherItemUpgrade::IsValid);
	return valid == cases.end() ? "" : valid->animName;
}

// --- nothing calls these yet ---

void TutorialData::Dispose() {
	steps.clear();
	bubbles.clear();
}
