#pragma once

#include "engine/ui/PointerEvent.h"
#include "game/economy/screens/MsgRewardInfor.h"
#include "game/social/InviteJoinTeamController.h"
#include "game/ui/popups/UIPopWindows.h"

#include <vector>

// A contest's window with ranked lists. Their rows find here what they share: the colours of their groups, the bubble that tells
// what is in a gift, and whom the player's team has invited.
class RankedBoard : public UIPopWindows, public TakesPress {
public:
	// By the group's number, from 1.
	std::vector<Ref<Sprite>> listSprTop;
	std::vector<Ref<Sprite>> listSprMid;
	std::vector<Ref<Sprite>> listSprBot;
	InviteJoinTeamController inviteJoinTeamCtrl;

	// What is in a gift, in a bubble at that place; a second time hides it.
	void ShowRewardInfor(Vector3 position, const GameRewards& rewards, int hasAllBoost);
	void HideRewardInfor();
	void OnPointerDown(const PointerEvent&) override { HideRewardInfor(); }

protected:
	void OnStart() override;
	// What is known of the players has changed.
	virtual void ReloadLists() {}

private:
	Ref<EventQM::MsgRewardInfor> msgReward;

	COMPONENT(RankedBoard, UIPopWindows, listSprTop, listSprMid, listSprBot, msgReward)
};
