#include "game/kitchen/components/InteractToChangeState.h"

REGISTER(InteractToChangeState)
