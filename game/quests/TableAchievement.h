#pragma once

#include "game/data/ConfigText.h"
#include "game/data/GameRewards.h"

// How the progress of an achievement is measured.
enum class AchievementType : int {
	Default = -1,          // by what was counted for it
	Star_Count = 1,        // by the stars of a restaurant
	Food_Count = 2,        // by dishes served in a restaurant
	Star_Finish_Stage = 3, // by the restaurant's levels won at the stage of the step
};

// An achievement has several steps, each with a goal and a reward. AchievementManager tells what the ids 1 to 18 count.
struct AchievementModel {
	int hide = 0; // 1: the game leaves it out
	AchievementType typeAchi = AchievementType::Default;
	int idAchi = 0;
	int idRestaurant = -1;
	std::string title; // for reports
	std::vector<int> goal;
	std::vector<GameRewards> rewards;
	std::vector<std::string> triggers; // the dishes that count
	float percentDone = 0; // of the present step; -1: all are claimed. AchievementManager sets it
	RECORD(hide, typeAchi, idAchi, idRestaurant, title, goal, rewards, triggers, percentDone)
};

class TableAchievement {
	CONFIG_TABLE(TableAchievement, "table_achievement.json")
	std::vector<AchievementModel> datas; // without the hidden ones

	// Null when there is none.
	const AchievementModel* Find(int id) const;
};
