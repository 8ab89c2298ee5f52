#include "game/tour/DataWorldTourProgress.h"

#include "game/data/DataModel.h"

REGISTER_STORE(DataWorldTourProgress, Apart)
