#include "game/social/screens/GuildQuestScroll.h"

#include "engine/ui/ListView.h"
#include "game/social/screens/GuildQuestController.h"
#include "game/social/screens/GuildQuestItem.h"
#include "game/ui/input/ScrollRectUtility.h"

#include <algorithm>

namespace Social::Guild {
	REGISTER(GuildQuestScrollCurrent)
	REGISTER(GuildQuestScrollEnd)

	void GuildQuestScroll::Init(const GuildQuestRanking& rows, GuildQuestController* tab) {
		currentRankingData = rows;
		controller = tab;
		ListView* list = node->Get<ListView>();
		const int count = rows.empty() ? 0 : int(rows.size()) + GetSpaceBefore() + 1;
		list->Show(count, this, &GuildQuestScroll::OnGetItemByIndex);
		if (auto* touches = node->Get<ScrollRectUtility>()) {
			const Action<> hide(this, &GuildQuestScroll::HideRewardBubble);
			touches->onPointerDownCallBack = hide;
			touches->onBeginDragCallBack = hide;
		}
	}

	void GuildQuestScroll::HideRewardBubble() {
		controller->HideRewardBubble();
	}

	void GuildQuestScroll::ScrollTo(int team) {
		auto row = std::ranges::find(currentRankingData, team, &GuildQuestRankingData::team_id);
		if (row != currentRankingData.end()) {
			const int index = int(row - currentRankingData.begin()) + GetSpaceBefore();
			node->Get<ListView>()->MoveTo(std::max(index - 1, 0)); // what stands above it may be its league's title
		}
	}

	ListRow* GuildQuestScroll::OnGetItemByIndex(ListView* list, int index) {
		const int place = index - GetSpaceBefore();
		if (index < 0 || place > int(currentRankingData.size())) {
			return nullptr;
		}
		if (place < 0 || place == int(currentRankingData.size())) {
			return list->NewRow("leader_padding");
		}
		const auto& data = currentRankingData[size_t(place)];
		ListRow* row = list->NewRow(GetTemplate(*data));
		auto* item = row->node->Get<GuildQuestItem>();
		item->Init(data, controller);
		item->UpdateUi();
		return row;
	}
}
