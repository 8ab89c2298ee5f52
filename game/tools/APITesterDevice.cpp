#include "game/tools/APITesterDevice.h"

REGISTER_RESULT(APITesterDeviceResult, "utc")
