#pragma once

#include "game/contests/screens/FriendBoard.h"

#include <map>
#include <memory>

class ButtonLeader;
class Text;

enum class LeaderBoardTab : int { GLOBAL = 0, TEAM = 1, FRIEND = 2 };

// Three boards of the level that was played last: everybody, the team, and friends. The player's new score counts before the
// server knows it.
class LeaderBoardCtrl : public FriendBoard {
public:
	void OpenTab(LeaderBoardTab tab);

protected:
	void OnStart() override;
	void Reload() override;

private:
	struct Board {
		std::vector<MemberData> rows;
		// The player, while there is no row for that.
		MemberData me;
		int place = 0; // from 0
	};

	void ShowOnly(const Node* part);
	void ShowBoard(const Board& board);
	void Load(LeaderBoardTab tab);
	void TakeBoard(LeaderBoardTab tab, const Board& board);
	Board AddNewScore(const std::vector<MemberData>* members, bool hasChef) const;

	LeaderBoardTab currentTab = LeaderBoardTab::FRIEND;
	std::map<LeaderBoardTab, Board> boards; // what is loaded
	std::shared_ptr<void> ring; // while the chosen one is under way
	int currentLevel = 0; // on the boards, where a replay has a number of its own
	int currentClass = 0;

	std::vector<Ref<ButtonLeader>> gameWinBtnCtrls; // in the tabs' order
	Ref<Text> txtLeaderBoard;
	Ref<Node> leaderBoardRoot;
	Ref<Node> joinTeamMsgTab;
	Ref<Text> txtJoinTeamMsg;

	COMPONENT(LeaderBoardCtrl, FriendBoard, gameWinBtnCtrls, txtLeaderBoard, leaderBoardRoot, joinTeamMsgTab, txtJoinTeamMsg)
};
