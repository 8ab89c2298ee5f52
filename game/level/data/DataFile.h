#pragma once

#include "game/level/data/GameplayDataRow.h"
#include "game/level/data/MenuDataRow.h"

// One stage of a level.
struct DataRow {
	Gameplay::MenuDataRow menu;
	Gameplay::GameplayDataRow gameplay;
	RECORD(menu, gameplay)
};

struct LevelData {
	std::vector<DataRow> classes; // its stages
	RECORD(classes)
};

// A restaurant's file "DataFile": all of its levels.
struct DataFile {
	std::string dbVersion;
	std::vector<LevelData> levels;
	std::vector<LevelData> levels_replay; // for those who play them again; may be shorter
	RECORD(dbVersion, levels, levels_replay)
};

// A restaurant's file "DataFileVersion", which it may lack.
struct DataFileVersion {
	std::string dbVersion;
	RECORD(dbVersion)
};

struct DataRowEndless {
	Gameplay::GameplayDataRowEndless gameplay;
	RECORD(gameplay)
};

// A restaurant's file "DataFileEndless": the steps of its level without end.
struct DataFileEndless {
	std::string dbVersion;
	std::vector<DataRowEndless> rows;
	RECORD(dbVersion, rows)
};
