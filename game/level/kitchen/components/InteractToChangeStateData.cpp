#include "game/level/kitchen/components/InteractToChangeStateData.h"

#include "engine/values/Format.h"

// --- nothing calls these yet ---

std::string SpineStateByInteractionInfo::ToString() const {
	return Format("thisItemState: {0}, isFinish: {1}, targetAnim_From: {2}", thisItemState.name, thisItemState.isComplete, targetAnim_From);
}
