#pragma once

#include "engine/core/Component.h"
#include "game/social/GuildQuestModels.h"

class ListRow;
class ListView;

namespace Social::Guild {
	class GuildQuestController;

	// The base of the two lists of the quest's tab. Stands beside the ListView.
	class GuildQuestScroll : public Component {
	public:
		void Init(const GuildQuestRanking& rows, GuildQuestController* tab);
		// Scrolls to that team.
		void ScrollTo(int team);

	protected:
		// Rows of empty space before the first one.
		virtual int GetSpaceBefore() const = 0;
		virtual const char* GetTemplate(const GuildQuestRankingData& row) const = 0;

	private:
		ListRow* OnGetItemByIndex(ListView* list, int index);
		void HideRewardBubble();

		GuildQuestRanking currentRankingData;
		Ref<GuildQuestController> controller;

		COMPONENT_BASE(GuildQuestScroll, Component)
	};

	// The teams of a league while the quest runs. Their list has no titles, though the template has a row for them.
	class GuildQuestScrollCurrent : public GuildQuestScroll {
		int GetSpaceBefore() const override { return 1; }
		const char* GetTemplate(const GuildQuestRankingData& row) const override { return row.is_first == 1 ? "leader_title" : "leader_item"; }

		COMPONENT(GuildQuestScrollCurrent, GuildQuestScroll)
	};

	// The teams in the leagues to which they go. Each league begins with its title, which the same kind of row shows.
	class GuildQuestScrollEnd : public GuildQuestScroll {
		int GetSpaceBefore() const override { return 0; }
		const char* GetTemplate(const GuildQuestRankingData&) const override { return "leader_item"; }

		COMPONENT(GuildQuestScrollEnd, GuildQuestScroll)
	};
}
