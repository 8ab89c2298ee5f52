#pragma once

#include "game/data/ConfigText.h"

// A cup that players can win, and how it looks. Its text is "Event/trophy_info_<id>".
struct ModelTrophy {
	int id = 0;
	std::string name_cup;
	std::string name_shadow; // before it is won
	std::string name_bg;
	RECORD(id, name_cup, name_shadow, name_bg)
};

class TableTrophy {
	CONFIG_TABLE(TableTrophy, "table_trophy.json")
	std::vector<ModelTrophy> datas;
};
