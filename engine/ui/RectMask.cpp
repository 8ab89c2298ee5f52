#include "engine/ui/RectMask.h"

// DrawList cuts off what lies outside.
REGISTER(RectMask)
