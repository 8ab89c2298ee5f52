#include "game/tour/DataWorldTour.h"

#include "game/data/DataModel.h"

REGISTER_STORE(DataWorldTour, Apart)
