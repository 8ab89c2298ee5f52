#include "game/seasons/DataEventCollection.h"

#include "game/data/DataModel.h"

REGISTER_STORE(DataEventCollection, Progress)
