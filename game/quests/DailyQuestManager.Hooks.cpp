// What players do, and for which quests it counts. Most reports go to quests by their ids, which the table therefore can't
// choose freely; the others to all quests with an action.

#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Restaurants.h"
#include "game/level/GameplayManager.h"
#include "game/quests/DailyQuestManager.h"
#include "game/quests/DataDailyQuest.h"

#include <algorithm>

using Gameplay::GameplayManager;
using Ids = std::initializer_list<int>;

namespace {
	// What a quest must be about for a report to count.
	struct Place {
		int resId = 0;
		std::optional<int> taskParam = {};
		std::optional<int> actionParam = {};
	};

	void Save(DailyQuestModel& model) {
		DataManager::Get<DataDailyQuest>()->SaveModelState(model);
		DailyQuestManager::onUpdateScoreEvent.Raise(model.id);
	}

	void Add(DailyQuestModel& model, int count) {
		model.prev_score = model.score;
		model.score += count;
		Save(model);
	}

	// The present progress of a quest that can still count something.
	std::optional<DailyQuestModel> FindRunning(int id) {
		if (std::ranges::count(DailyQuestManager::listQuestIdsActive, id) == 0) {
			return {};
		}
		DailyQuestModel model = DataManager::Get<DataDailyQuest>()->GetModelData(id);
		return model.IsExpried() ? std::nullopt : std::optional(model);
	}

	// Goes on beyond the goal.
	void Count(Ids ids, int count = 1) {
		if (count == 0 || !DailyQuestManager::IsUnLock()) {
			return;
		}
		for (int id : ids) {
			if (auto model = FindRunning(id)) {
				Add(*model, count);
			}
		}
	}

	void CountAt(const Place& place, Ids ids, int count = 1) {
		auto table = GameConfigManager::Get<TableDailyQuest>();
		if (count == 0 || !table || !DailyQuestManager::IsUnLock()) {
			return;
		}
		for (int id : ids) {
			const DailyQuestData* quest = table->Find(id);
			auto model = FindRunning(id);
			if (quest && model && model->res_id == place.resId && model->task_param == place.taskParam.value_or(model->task_param) &&
				quest->action_params == place.actionParam.value_or(quest->action_params)) {
				Add(*model, count);
			}
		}
	}

	// Calls back for each quest with that action that isn't done yet.
	void ForUnfinished(DailyQuestAction action, const std::function<void(DailyQuestModel&)>& change) {
		auto table = GameConfigManager::Get<TableDailyQuest>();
		if (!table || !DailyQuestManager::IsUnLock()) {
			return;
		}
		for (int id : std::vector(DailyQuestManager::listQuestIdsActive)) {
			const DailyQuestData* quest = table->Find(id);
			auto model = quest && quest->action == action ? FindRunning(id) : std::nullopt;
			if (model && model->score < quest->score) {
				change(*model);
			}
		}
	}
}

void DailyQuestManager::TrackByAction(DailyQuestAction action) {
	ForUnfinished(action, [](DailyQuestModel& model) { Add(model, 1); });
}

// --- levels ---

void DailyQuestManager::OnGameWinEvent() {
	Count({52, 67, 82, 58, 73, 88});
	bool didNobodyLeave = GameplayManager::CusLeavedCount2 < 1;
	bool wasNothingTrashed = GameplayManager::TrashedCount < 1;
	bool didNothingBurn = GameplayManager::BurntCount < 1;
	if (didNobodyLeave) {
		TrackByAction(DailyQuestAction::WIN_LEVEL_WITHOUT_CUSTOMER_LEAVING);
	}
	if (wasNothingTrashed) {
		TrackByAction(DailyQuestAction::WIN_LEVEL_WITHOUT_TRASHING_FOOD);
	}
	if (didNothingBurn) {
		TrackByAction(DailyQuestAction::WIN_LEVEL_WITHOUT_BURNING_FOOD);
	}
	if (didNobodyLeave && wasNothingTrashed && didNothingBurn) {
		TrackByAction(DailyQuestAction::WIN_LEVEL_WITHOUT_VIOLATING_CONSTRAINT);
	}
}

void DailyQuestManager::OnGameLoseEvent() {
	ForUnfinished(DailyQuestAction::WIN_LEVEL_IN_A_ROW, [](DailyQuestModel& model) {
		model.score = 0;
		Save(model);
	});
}

void DailyQuestManager::TrackEarnStars() { Count({5, 18, 29}); }
void DailyQuestManager::TrackEarnStarsInRest(int resId) { CountAt({resId}, {39, 43, 47}); }
void DailyQuestManager::TrackReachXStarLevel(int resId, int levelId, int tier) { CountAt({resId, levelId, tier}, {9, 24, 34}); }
void DailyQuestManager::TrackReachXStarLevelNew(int resId, int levelId, int tier) { CountAt({resId, levelId, tier}, {49}); }
void DailyQuestManager::TrackGetKeyForXLevel(int resId, int levelId) { CountAt({resId, levelId}, {25, 36}); }
void DailyQuestManager::TrackCollectKeys() { Count({54, 69, 84}); }
void DailyQuestManager::TrackServeCustomer(int num) { Count({4, 17, 28}, num); }
void DailyQuestManager::TrackServeCustomersInRest(int resId, int num) { CountAt({resId}, {38, 42, 46}, num); }
void DailyQuestManager::TrackEarnCoins(int num) { Count({8, 21}, num); }
void DailyQuestManager::TrackEarnCoinInRest(int resId, int num) { CountAt({resId}, {40, 44}, num); }
void DailyQuestManager::TrackAddTopping(int num) { Count({2, 15, 27}, num); }
void DailyQuestManager::TrackAddToppingInRest(int resId, int num) { CountAt({resId}, {37, 41, 45}, num); }
void DailyQuestManager::TrackServeDishes(int num) { Count({51, 66, 81}, num); }
void DailyQuestManager::TrackServeDrink(int num) { Count({50, 65, 80}, num); }
void DailyQuestManager::TrackMakeCombo5(int num) { Count({53, 68, 83}, num); }

// --- boosters, gems and upgrades ---

void DailyQuestManager::TrackUseBooster() { Count({1, 14, 26, 56, 71, 86}); }

void DailyQuestManager::TrackUseBoosterType(BOOST_TYPE type) {
	if (type == BOOST_TYPE::FLASH_FRY) {
		Count({31});
	} else if (type == BOOST_TYPE::LOLLIPOP) {
		Count({20, 55, 70, 85});
	} else if (type == BOOST_TYPE::HAPPY_HOUR) {
		Count({19});
	} else if (type == BOOST_TYPE::GROCERIES) {
		Count({30});
	}
	TrackUseBooster();
}

void DailyQuestManager::TrackPurchaseBoosterPack() { Count({35}); }
void DailyQuestManager::TrackCollectLollipop(int num) { Count({61}, num); }
void DailyQuestManager::TrackSpendGem(int num) { Count({10, 22, 33}, num); }

void DailyQuestManager::TrackUpgrade(int resId, int itemId, int upgradeLevel) {
	CountAt({resId, itemId, upgradeLevel}, {3, 16});
	TrackUpgradeFull(resId);
	ForUnfinished(DailyQuestAction::UPGRADE_ANY_ITEM_IN_REST, [resId](DailyQuestModel& model) {
		if (model.res_id == resId) {
			Add(model, 1);
		}
	});
	TrackByAction(DailyQuestAction::UPGRADE_ANY_ITEM_ANY_REST);
}

void DailyQuestManager::TrackUpgradeFull(int resId) {
	if (!GameUtils::IsFullUpgrade(resId)) {
		return;
	}
	ForUnfinished(DailyQuestAction::UPGRADE_FULL, [resId](DailyQuestModel& model) {
		if (model.res_id == resId && model.score < 1) {
			Add(model, 1);
		}
	});
}

// --- everything else ---

void DailyQuestManager::TrackWatchAd() { Count({7, 23, 62, 77, 92}); }
void DailyQuestManager::TrackCompleteHappines() { Count({6}); }
void DailyQuestManager::TrackCompleteAllHappinesTasks() { TrackByAction(DailyQuestAction::COMPLETE_ALL_HAPPINESS_TASK); }
void DailyQuestManager::TrackConnectFacebook() { Count({11}); }
void DailyQuestManager::TrackInviteFriend() { Count({12}); }
void DailyQuestManager::TrackJoinATeam() { Count({13}); }
void DailyQuestManager::TrackRequestHeart() { Count({59}); }
void DailyQuestManager::TrackRequestCoin() { Count({60}); }
void DailyQuestManager::TrackSendHeart() { Count({63}); }
void DailyQuestManager::TrackSendCoin() { Count({64}); }
