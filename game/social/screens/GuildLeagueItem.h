#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

namespace Social::Guild {
	// A league in GuildQuestTips, which shows them as stairs.
	class GuildLeagueItem : public Component {
	public:
		// The player's own league is marked.
		void UpdateText(int leagueId);
		void PlayAnim(float delay, Action<> callBack = {});

	private:
		int league = 0; // GuildQuestLeague
		Ref<Node> txtYourLeague;
		Ref<Node> imgLight;
		Ref<Node> root;

		COMPONENT(GuildLeagueItem, Component, league, txtYourLeague, imgLight, root)
	};
}
