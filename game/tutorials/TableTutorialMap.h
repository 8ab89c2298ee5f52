#pragma once

#include "game/data/ConfigText.h"
#include "game/tutorials/TutorialModel.h"

// The tutorials of the map, in the order in which they are looked for.
class TableTutorialMap {
	CONFIG_TABLE(TableTutorialMap, "table_tutorial_map.json")
	std::vector<TutorialModel> datas;
};
