#pragma once

#include "game/contests/screens/RivalList.h"

class ListRow;

namespace EventQM {
	// Everybody in a competition, cut into groups, each with its title and its gift.
	class ScrollLeader : public RivalList {
	public:
		// eventId is -1, or the competition that is over, whose gift is to be claimed.
		void CreatListViewNormal(const std::vector<ModelReward>& rewards, const std::vector<ModelRanking>& rankings, int eventId, const ModelSetGetUserRest& me);
		void InitOrReloadScrollView() override;

		// The rows to show. The player's score is newer than the list, so it may bring another place.
		static std::vector<ItemRanking> MakeRows(const std::vector<ModelReward>& rewards, std::vector<ModelRanking> rankings, const ModelSetGetUserRest& me, int player);

	private:
		ListRow* OnGetItemByIndex(ListView* list, int index);
		void MovePanelToMe(int eventId, bool hasRewards);
		int FindMe() const; // the player's place among the rows; -1 without one
		void ClaimGift(int eventId, int place, bool hasRewards);

		std::vector<ItemRanking> listItemRanking;

		COMPONENT(ScrollLeader, RivalList)
	};
}
