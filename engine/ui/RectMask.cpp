#include "engine/ui/RectMask.h"

// What it does is done where things are drawn and touched: see DrawList.
REGISTER(RectMask)
