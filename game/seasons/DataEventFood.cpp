#include "game/seasons/DataEventFood.h"

#include "game/data/DataModel.h"

REGISTER_STORE(DataEventFood, Progress)
