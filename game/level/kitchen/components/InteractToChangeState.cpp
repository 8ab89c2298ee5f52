#include "game/level/kitchen/components/InteractToChangeState.h"

REGISTER(InteractToChangeState)
