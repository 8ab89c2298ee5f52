#pragma once

#include "game/data/ConfigText.h"
#include "game/services/LanguageData.h"

// The languages that the settings offer.
class TableLanguage {
	CONFIG_TABLE(TableLanguage, "table_language.json")
	std::vector<LanguageData> datas;
	RECORD(datas)
};
