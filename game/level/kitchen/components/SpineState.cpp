#include "game/level/kitchen/components/SpineState.h"

#include "engine/values/Format.h"

std::string SpineState::ToString() const {
	return Format("anim: {0}, isComplete: {1}", name, isComplete);
}
