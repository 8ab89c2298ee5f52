#pragma once

#include "engine/core/Component.h"

class Button;

namespace Social::Guild {
	class GuildLeagueItem;

	// Two pages about the leagues: the stairs, then what the places bring. Taps lead on, and the last one closes them.
	class GuildQuestTips : public Component {
	public:
		void Init(int currentLeagueId);

	protected:
		void OnCreate() override;

	private:
		void OnClickBtnTap();
		void ShowSecondPage();
		void LetTap(Ref<Node> bubble);

		Ref<Node> txtTapToContinue;
		Ref<Button> btnTap;
		std::vector<Ref<GuildLeagueItem>> listItem;
		Ref<Node> tut1;
		Ref<Node> bubbleTut1;
		Ref<Node> tut2;
		Ref<Node> bubbleTut2;
		Ref<Node> tut2Panel1;
		Ref<Node> tut2Panel2;

		COMPONENT(GuildQuestTips, Component, txtTapToContinue, btnTap, listItem, tut1, bubbleTut1, tut2, bubbleTut2, tut2Panel1, tut2Panel2)
	};
}
