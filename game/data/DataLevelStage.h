#pragma once

#include "game/data/DataManagerBase.h"

// The best stage reached in each level of one restaurant: "12" holds that of level 12.
class DataLevelStage : public DataManagerBase {
};
