#include "game/contests/screens/LevelBoard.h"

#include "game/contests/screens/LeaderBoardItemCtrl.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/GameUtils.Rules.h"
#include "game/foundation/NotificationCenter.h"
#include "game/level/data/GameplayDataRow.h"
#include "game/social/SocialManager.h"

#include <algorithm>

REGISTER(LevelBoard)

void LevelBoard::OnEnable() {
	NotificationCenter::DefaultCenter()->AddObserver(this, NotificationCenterEvent::MEMBER_DATA_LOAD, &LevelBoard::OnMemberData);
}

void LevelBoard::OnDisable() {
	NotificationCenter::DefaultCenter()->RemoveObserver(this, NotificationCenterEvent::MEMBER_DATA_LOAD);
}

void LevelBoard::OnMemberData() {
	scrollView->Refresh();
}

void LevelBoard::ShowRows(const std::vector<MemberData>& members) {
	rows = members;
	std::ranges::stable_sort(rows, std::greater(), &MemberData::score);
	scrollView->Show(int(rows.size()), this, &LevelBoard::OnGetItemByIndex, true);
	std::vector<int> players;
	for (const MemberData& row : rows) {
		if (row.id != CHEF) {
			players.push_back(row.id);
		}
	}
	SocialManager::GetMemberDataList(players);
}

ListRow* LevelBoard::OnGetItemByIndex(ListView* list, int index) {
	if (index < 0 || index >= int(rows.size())) {
		return nullptr;
	}
	ListRow* row = list->NewRow("leader_item");
	row->node->Get<LeaderBoardItemCtrl>()->Init(rows[size_t(index)], index);
	return row;
}

int LevelBoard::FindMe() const {
	auto me = std::ranges::find(rows, DataLoginUtils::GetSyncUserId(), &MemberData::id);
	return me == rows.end() ? -1 : int(me - rows.begin());
}

MemberData LevelBoard::MakeChef(const Gameplay::GameplayDataRow& level, int guestRatio) {
	constexpr int USUAL_RATIO = 50;
	int ratio = USUAL_RATIO;
	if (GameUtils::IsLevelCoin(level.isFinish)) {
		ratio = 1;
	} else if (GameUtils::IsLevelDish(level.isFinish) || GameUtils::IsLevelLike(level.isFinish)) {
		ratio = level.convertCoinRatio;
	} else if (GameUtils::IsLevelCustomer(level.isFinish)) {
		ratio = guestRatio;
	}
	return {.id = CHEF, .score = level.winScore * ratio};
}
