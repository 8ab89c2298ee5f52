#include "game/social/DataAppRequest.h"

#include "game/data/DataModel.h"

REGISTER_STORE(DataAppRequest, Apart)
