#pragma once

#include "game/contests/screens/FriendBoard.h"
#include "game/level/data/GameplayDataRow.h"

// The friends' best scores in a level. It begins with the one that is played, or was played last.
class LevelLeaderBoardCtrl : public FriendBoard {
public:
	void Init(int levelId, int stage, const Gameplay::GameplayDataRow& row);
	// Takes the level that is played now, or was played last.
	static void Reset();

protected:
	void OnStart() override;
	void Reload() override;

private:
	void Show(bool hasList, const Node* message);
	void Load();
	void ShowFriends(std::vector<MemberData> friends);

	static inline int crrLevelId = 0;
	static inline int crrLevelStage = 0;
	static inline Gameplay::GameplayDataRow gameplayDataRow;

	Ref<Node> inviteFBMsg;

	COMPONENT(LevelLeaderBoardCtrl, FriendBoard, inviteFBMsg)

	// --- nothing calls these yet ---
public:
	// Show a message in place of the list, or above it.
	void ShowNoInternetConnection();
	void ShowInviteFriend();
};
