// The achievements as the screens show them.

#include "game/data/APIItemMapSupport.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataManager.h"
#include "game/data/DataRestaurant.h"
#include "game/data/GameConfigManager.h"
#include "game/data/GameUtils.Restaurants.h"
#include "game/quests/AchievementManager.h"
#include "game/quests/DataAchievement.h"

#include <algorithm>

static bool IsOfRestaurant(const AchievementModel& model) {
	return model.typeAchi == AchievementType::Star_Count || model.typeAchi == AchievementType::Star_Finish_Stage;
}

static bool IsComplete(const AchievementModel& model, const ModelAchievementData& record) {
	return size_t(record.Step) >= model.goal.size();
}

int AchievementManager::GetScoreItem(const AchievementModel& model, const ModelAchievementData& record) {
	if (model.typeAchi == AchievementType::Star_Count) {
		return GameUtils::GetDataRest(model.idRestaurant)->GetStars();
	}
	if (model.typeAchi == AchievementType::Star_Finish_Stage) {
		return DataManager::Instance()->CountLevelsByStage(model.idRestaurant, record.Step + 1);
	}
	return record.Score;
}

int AchievementManager::GetGoalItem(const AchievementModel& model, const ModelAchievementData& record) {
	if (model.typeAchi == AchievementType::Star_Finish_Stage) {
		return APIItemMapSupport::GetMaxLevelRestaurant(model.idRestaurant);
	}
	return IsComplete(model, record) ? 0 : model.goal[record.Step];
}

bool AchievementManager::IsReached(const AchievementModel& model, const ModelAchievementData& record) {
	int goal = GetGoalItem(model, record);
	return !IsComplete(model, record) && goal > 0 && GetScoreItem(model, record) >= goal;
}

// 1 and more for a reached goal, -1 once all are claimed. Unreached goals count as 0, except those of restaurants: the map lists
// them by how far they are.
static float GetPercentDone(const AchievementModel& model, const ModelAchievementData& record) {
	if (IsComplete(model, record)) {
		return -1;
	}
	int score = AchievementManager::GetScoreItem(model, record);
	int goal = AchievementManager::GetGoalItem(model, record);
	if (goal <= 0) {
		return 0;
	}
	return IsOfRestaurant(model) ? float(score) / float(goal) : float(score / goal);
}

void AchievementManager::SortListAchievement() {
	auto table = GameConfigManager::Get<TableAchievement>();
	ListAchievement = table ? table->datas : std::vector<AchievementModel>();
	idRecoment = -1;
	for (AchievementModel& row : ListAchievement) {
		ModelAchievementData record = DataAchievement::Get().GetAchievementData(row.idAchi);
		row.percentDone = GetPercentDone(row, record);
		if (IsReached(row, record) && record.Step >= record.RecomentState) {
			idRecoment = row.idAchi;
		}
	}
	std::ranges::stable_sort(ListAchievement, std::greater(), &AchievementModel::percentDone);
	onListSorted.Raise();
}

bool AchievementManager::AchievementHasClaim() {
	return std::ranges::any_of(ListAchievement, [](const AchievementModel& row) { return row.percentDone >= 1; });
}

void AchievementManager::SetRecomentAchievement(int id, const ModelAchievementData& record) {
	DataAchievement::Get().SetRecoment(id, record.Step + 1);
}

void AchievementManager::SetRecomentForList() {
	for (const AchievementModel& row : ListAchievement) {
		if (row.percentDone >= 1) {
			SetRecomentAchievement(row.idAchi, DataAchievement::Get().GetAchievementData(row.idAchi));
		}
	}
}

void AchievementManager::ForceSetAchievementStar(int idRes) {
	for (const AchievementModel& row : ListAchievement) {
		if (IsOfRestaurant(row) && row.idRestaurant == idRes) {
			DataAchievement::Get().SetStep(row.idAchi, 0);
			DataAchievement::Get().SetRecoment(row.idAchi, 0);
		}
	}
	if (!ListAchievement.empty()) {
		DataAchievement::Get().SetScore(12, DataManager::GetDataCurrency()->GetTotalStars()); // the one that counts all stars
	}
}
