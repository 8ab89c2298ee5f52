#include "game/contests/screens/LevelLeaderBoardCtrl.h"

#include "game/contests/LeaderBoardManager.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/GameUtils.Rules.h"
#include "game/level/GameplayDataManager.h"
#include "game/level/GameplayManager.h"
#include "game/services/InviteManager.h"
#include "game/ui/screens/WaitingRing.h"

#include <algorithm>

using Gameplay::GameplayManager;

REGISTER(LevelLeaderBoardCtrl)

void LevelLeaderBoardCtrl::OnStart() {
	Base::OnStart();
	btnInvite->node->SetActive(InviteManager::IsEnable());
	Reset();
	Reload();
}

void LevelLeaderBoardCtrl::Reload() {
	Init(crrLevelId, crrLevelStage, gameplayDataRow);
}

void LevelLeaderBoardCtrl::Reset() {
	crrLevelId = GameplayManager::CurrentLevel;
	crrLevelStage = GameplayManager::CurrentClass;
	auto* row = Gameplay::GameplayDataManager::Instance()->GetGameplayData(GameplayManager::CurrentRestaurant, crrLevelId, crrLevelStage);
	gameplayDataRow = row ? *row : Gameplay::GameplayDataRow();
}

void LevelLeaderBoardCtrl::Init(int levelId, int stage, const Gameplay::GameplayDataRow& row) {
	crrLevelId = levelId;
	crrLevelStage = stage;
	gameplayDataRow = row;
	if (!IsConnected()) {
		Show(false, connectFBMsg);
		return;
	}
	Show(true, nullptr);
	if (GameUtils::HasInternet()) {
		Load();
	} else {
		ShowFriends({});
	}
}

// --- what it shows ---

void LevelLeaderBoardCtrl::Show(bool hasList, const Node* message) {
	scrollView->node->SetActive(hasList);
	leaderBoardMe->node->SetActive(false);
	for (const Ref<Node>& other : {connectFBMsg, inviteFBMsg, noInternetMsg}) {
		other->SetActive(other == message);
	}
}

void LevelLeaderBoardCtrl::Load() {
	LeaderBoardManager::GetFriendLeaderBoard({this, [this, ring = WaitingRing::Show(scrollView->node)](const std::vector<MemberData>* friends) {
		std::vector<MemberData> members = friends ? *friends : std::vector<MemberData>();
		if (std::ranges::count(members, DataLoginUtils::GetSyncUserId(), &MemberData::id) == 0) {
			members.push_back({.id = DataLoginUtils::GetSyncUserId(), .score = -1});
		}
		ShowFriends(members);
	}}, GameplayManager::CurrentRestaurant, crrLevelId, crrLevelStage);
}

void LevelLeaderBoardCtrl::ShowFriends(std::vector<MemberData> friends) {
	constexpr int GUEST_RATIO = 50;
	friends.push_back(MakeChef(gameplayDataRow, GUEST_RATIO));
	ShowRows(friends);
	const int place = FindMe();
	if (place == -1) {
		ShowMe({.id = DataLoginUtils::GetSyncUserId()}, -1);
	} else {
		ShowMe(rows[size_t(place)], place);
		scrollView->MoveTo(place);
	}
}

// --- nothing calls these yet ---

void LevelLeaderBoardCtrl::ShowNoInternetConnection() {
	Show(false, noInternetMsg);
}

void LevelLeaderBoardCtrl::ShowInviteFriend() {
	Show(true, inviteFBMsg);
}
