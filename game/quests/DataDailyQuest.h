#pragma once

#include "game/data/DataManagerBase.h"

// Today's quests and how far they are done.
class DataDailyQuest : public DataManagerBase {
public:
	std::string GetStorageKeyPrefix() const override { return "dl_quest"; }
	std::string GetRecordKey() const override { return "dl_quest"; }
};
