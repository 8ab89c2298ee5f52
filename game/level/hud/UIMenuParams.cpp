#include "game/level/hud/UIMenuParams.h"

#include "engine/ui/Canvas.h"

namespace Gameplay {
	REGISTER(UIMenuParams)
}
