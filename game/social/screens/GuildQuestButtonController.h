#pragma once

#include "game/foundation/Singleton.h"

namespace Social::Guild {
	class GuildQuestButton;

	// The map's buttons for team quests, one for each that runs. Stands where it is always active.
	class GuildQuestButtonController : public Singleton<GuildQuestButtonController> {
	public:
		void UpdateButton();

	protected:
		void OnCreate() override;
		void OnStart() override { UpdateButton(); }

	private:
		void Init();
		void HideAllButton();

		std::vector<Ref<GuildQuestButton>> listButtons;

		COMPONENT(GuildQuestButtonController, Singleton<GuildQuestButtonController>, listButtons)
	};
}
