#pragma once

#include "engine/core/Component.h"
#include "game/social/GuildQuestManager.h"

class Button;
class Text;

namespace Social::Guild {
	// The map's button for one team quest, with the time that is left. The first tap explains the quest.
	class GuildQuestButton : public Component {
	public:
		// Shows the hidden button for that quest.
		void Init(GuildQuestManager::Quest data);
		// Opens the social popup on that quest.
		static void OpenTeamQuest(GuildQuestManager::Quest quest);

	protected:
		void OnStart() override;
		void OnEnable() override { SetTextTimeRemain(); }

	private:
		void SetTextTimeRemain();
		void OnCountTime();
		void OnClickBtnEvent();

		GuildQuestManager::Quest config;
		RoutineHandle countdown;
		Ref<Button> btnEvent;
		Ref<Text> txtTimeRemain;

		COMPONENT(GuildQuestButton, Component, btnEvent, txtTimeRemain)
	};
}
