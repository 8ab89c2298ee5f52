/*
 * Defines two destructors out of line; both do just the default clean-up.
 */
#include "game/kitchen/FoodTimer.h"
#include "game/kitchen/TimeValueEntity.h"

FoodTimer::~FoodTimer() = default;
TimeValueEntity::~TimeValueEntity() = default;
