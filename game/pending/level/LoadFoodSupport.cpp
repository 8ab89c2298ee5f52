#include "engine/core/Node.h"
#include "engine/ui/Image.h"
#include "game/level/hud/LoadFoodSupport.h"

// Not there yet.
REGISTER(LoadFoodSupport)

void LoadFoodSupport::StartLoadImageFood() {}
