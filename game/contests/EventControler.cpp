#include "game/contests/EventControler.h"

#include "game/contests/APIEventManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/TableGlobal.h"
#include "game/map/ContestHelpers.h"

#include <algorithm>

bool EventControler::IsShowEventBtn() {
	auto global = GameConfigManager::Get<TableGlobal>();
	return (global && GameUtils::IsFeatureUnlocked(global->unlockEvent)) || APIEventManager::HasTut();
}

void EventControler::CheckPushNoti() {
	const auto hasScored = [](const auto& standing) { return standing.second.total_score > 0; };
	if (IsShowEventBtn() && std::ranges::any_of(APIEventManager::dicScoreMe, hasScored)) {
		ContestHelpers::PlanReminders(APIEventManager::GetTimeRemainingEvent(), GameConfigManager::Get<TableGlobal>()->eventWkzPushNoti, "event_wkz_push_noti");
	}
}
