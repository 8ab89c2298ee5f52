#pragma once

#include "game/contests/screens/RivalList.h"

#include <optional>

class ListRow;

namespace EventQM {
	class ItemLeaderChampion;

	// The champions of a competition. More of them come when the list is pulled past its end; the player's own place stays below it.
	class ScrollLeaderChampion : public RivalList {
	public:
		// The first page. eventId is -1, or the competition that is over, whose gift is to be claimed.
		void CreatListView(const std::vector<ModelRanking>& rankings, const std::vector<ModelReward>& rewards, int eventId);
		void InitOrReloadScrollView() override;

	protected:
		void OnCreate() override;

	private:
		void AddPage(const std::vector<ModelRanking>& rankings);
		void LoadNextPage();
		void FinishPage();
		void AskForMe(int eventId);
		void ShowMe(const ModelRanking& me);
		void ClaimGift(int eventId);
		ListRow* OnGetItemByIndex(ListView* list, int index);
		ItemRanking MakeRow(const ModelRanking& ranking) const;

		Ref<ItemLeaderChampion> itemMe;
		std::vector<ModelReward> listModelReward; // the champions'
		std::vector<ItemRanking> listDataCache;   // of all pages so far
		std::optional<ItemRanking> rankingMeData;
		int currentPage = 0;

		COMPONENT(ScrollLeaderChampion, RivalList, itemMe)
	};
}
