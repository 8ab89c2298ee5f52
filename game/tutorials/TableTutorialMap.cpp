#include "game/tutorials/TableTutorialMap.h"

#include "game/data/GameConfigManager.h"
#include "game/tutorials/TutorialMapManager.h"

REGISTER_TABLE(TableTutorialMap)

std::shared_ptr<TableTutorialMap> TableTutorialMap::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableTutorialMap>();
	file.Fill(table->datas);
	TutorialMapManager::ListTutorial.clear();
	for (const TutorialModel& row : table->datas) {
		TutorialMapManager::ListTutorial.push_back(std::make_shared<TutorialModel>(row));
	}
	return table;
}
