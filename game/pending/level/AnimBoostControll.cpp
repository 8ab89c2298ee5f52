/*
 * Supplies enable, disable and hint methods with empty bodies, so calling them changes nothing.
 */
#include "engine/core/Node.h"
#include "game/level/hud/AnimBoostControll.h"

// Not there yet.
REGISTER(AnimBoostControll)

void AnimBoostControll::OnEnable() {}
void AnimBoostControll::OnDisable() {}
void AnimBoostControll::ShowHint() {}
