/*
 * Registers InteractToChangeState and adds no behaviour of its own.
 */
#include "game/kitchen/InteractToChangeState.h"

REGISTER(InteractToChangeState)
