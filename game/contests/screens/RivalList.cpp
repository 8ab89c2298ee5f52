#include "game/contests/screens/RivalList.h"

#include "engine/ui/ListView.h"
#include "game/contests/screens/UILeaderBoard.h"
#include "game/foundation/NotificationCenter.h"
#include "game/social/SocialManager.h"

namespace EventQM {
	REGISTER(RivalList)

	void RivalList::OnCreate() {
		scrollLeader->onBeginDrag.Add(this, [](const PointerEvent&) {
			if (UILeaderBoard::IsOpeningPopup()) {
				UILeaderBoard::Instance->HideRewardInfor();
			}
		});
	}

	void RivalList::OnEnable() {
		NotificationCenter::DefaultCenter()->AddObserver(this, NotificationCenterEvent::MEMBER_DATA_LOAD, &RivalList::OnMemberData);
		OnMemberData(); // names and faces may have come while the other list was shown
	}

	void RivalList::OnDisable() {
		NotificationCenter::DefaultCenter()->RemoveObserver(this, NotificationCenterEvent::MEMBER_DATA_LOAD);
	}

	void RivalList::OnMemberData() {
		if (scrollLeader->IsInit()) {
			InitOrReloadScrollView();
		}
	}

	void RivalList::AskForMembers(const std::vector<ItemRanking>& rows) {
		std::vector<int> players;
		for (const ItemRanking& row : rows) {
			if (row.userId > 0) {
				players.push_back(row.userId);
			}
		}
		SocialManager::GetMemberDataList(players);
	}
}
