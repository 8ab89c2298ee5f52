#include "game/tools/authoring/TMPInteractSupport.h"

#include "engine/core/Node.h"
#include "game/level/kitchen/components/InteractToChangeState.h"

REGISTER(TMPInteractSupport)

static void Rename(std::string& animation, const char* from, const char* to) {
	for (const char* level : {"lv1_", "lv2_", "lv3_"}) {
		if (animation == std::string(level) + from) {
			animation = std::string(level) + to;
			return;
		}
	}
}

void TMPInteractSupport::RemoveFood1() {
	for (SpineStateByInteractionInfo& rule : node->Get<InteractToChangeState>()->data.interactions) {
		Rename(rule.thisItemState.name, "active", "action");
		Rename(rule.ownerPlayAnimationAfter.name, "idle", "empty");
	}
}
