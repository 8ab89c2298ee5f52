#include "game/social/WordFilterManager.h"
#include "game/social/screens/GuildQuestButtonController.h"

namespace Social::Guild {
	void GuildQuestButtonController::UpdateButton() {}
}

void WordFilterManager::Init() {}
