#include "game/map/screens/RowLevel.h"

#include "game/map/screens/LevelItem.h"

REGISTER(RowLevel)
