#pragma once

#include "game/data/GameRewardItem.h"

#include <vector>

namespace EventCL {
	// An ingredient of a recipe book, or its dish. Pictures are those of the atlas "iconEvent".
	struct IngredientData {
		std::string icon;
		std::string icon_lock;
		std::string icon_disable; // the dish of a book that is over
		float icon_width = 0;
		float icon_height = 0;
		int id = 0; // ingredients count from 1
		int goal_number = 0; // the score at which it is complete
		int add_score = 1;   // what a won level adds to the score
		std::string icon_fly; // the card after a win; empty: the icon
		std::vector<GameRewardItem> rewards;
		RECORD(icon, icon_lock, icon_disable, icon_width, icon_height, id, goal_number, add_score, icon_fly, rewards)

		const std::string& GetFlyIcon() const { return icon_fly.empty() ? icon : icon_fly; }
	};
}
