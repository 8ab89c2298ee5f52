#include "game/foundation/toolkit/DebugMan.h"

REGISTER(GlobalQuills::DebugMan)

bool GlobalQuills::DebugMan::Log_NetMan() {
	return IsInstanced() && Instance()->log_NetMan;
}
