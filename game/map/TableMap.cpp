#include "game/map/TableMap.h"

#include "game/data/APIItemMapSupport.h"
#include "game/data/GameConfigManager.h"

REGISTER_TABLE(TableMap)

std::shared_ptr<TableMap> TableMap::Parse(const ConfigText& file) {
	auto table = std::make_shared<TableMap>();
	file.Fill(table->listItemMap);
	if (table->listItemMap.empty()) {
		throw Error("There are no restaurants in " + file.source); // without them no level could be played
	}
	APIItemMapSupport::GetConfigureMap(table->listItemMap);
	return table;
}

// --- nothing calls these yet ---

std::shared_ptr<TableMap> TableMap::LoadLocalCfgEditor() {
	return Parse(ConfigText::FindLocal(ConfigText::OLD_ECONOMY, FILE_NAME));
}
