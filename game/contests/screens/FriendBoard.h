#pragma once

#include "engine/ui/Button.h"
#include "game/contests/screens/LeaderBoardItemCtrl.h"
#include "game/contests/screens/LevelBoard.h"

#include <memory>

struct APILoginResult;

// A level's board on which friends compare: it leads to connecting an account and to inviting others.
class FriendBoard : public LevelBoard {
public:
	void OnClickBtnConnectFB();
	void OnClickBtnInvite();

protected:
	void OnStart() override;
	// Loads the board anew, since another account or other progress has come.
	virtual void Reload() {}
	// Whether the server knows the player's friends.
	static bool IsConnected();
	// Shows the player's row below the list. Where players can invite others, the button for that takes its place.
	void ShowMe(const MemberData& me, int index);

	Ref<LeaderBoardItemCtrl> leaderBoardMe;
	Ref<Button> btnInvite;
	Ref<Node> connectFBMsg;
	Ref<Node> noInternetMsg;

private:
	void OnLogin(std::shared_ptr<APILoginResult> result, bool loginCloud);

	Ref<Button> btnConnectFB;

	COMPONENT(FriendBoard, LevelBoard, leaderBoardMe, btnInvite, connectFBMsg, noInternetMsg, btnConnectFB)
};
