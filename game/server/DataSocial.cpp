#include "game/server/DataSocial.h"

#include "game/data/DataModel.h"

REGISTER_STORE(DataSocial, Device)
