#pragma once

#include "game/foundation/Singleton.h"

namespace Social::Guild {
	// The map's button to the team's quest.
	class GuildQuestButtonController : public Singleton<GuildQuestButtonController> {
	public:
		void UpdateButton();

		COMPONENT(GuildQuestButtonController, Singleton<GuildQuestButtonController>)
	};
}
