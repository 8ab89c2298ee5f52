#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/contests/ItemRanking.h"

class InviteJoinTeamController;

// A row of a contest's ranked list: who stands there, with a name and a face. Who leads or moderates a team can invite players
// who have none.
class RankedRow : public Component {
public:
	EventQM::ItemRanking currentData;

	void OnClickBtnInvite();

protected:
	void OnStart() override;
	// Of currentData's player, as soon as they are known; until then there are none.
	void ShowMember();
	void UpdateInviteButton();
	// The look of its group's gift, from 0.
	void SetGiftBox(int index);
	// Of the window; null when there is none any more.
	virtual InviteJoinTeamController* GetInvitations() const = 0;

	Ref<Text> txtName;
	Ref<Text> txtRank;
	Ref<Text> txtScore;
	Ref<Image> imgAvatar;
	Ref<Button> btnInvite;
	std::vector<Ref<Node>> lstGiftBox;

private:
	Ref<Sprite> nobody; // the face until the player's arrives

	COMPONENT(RankedRow, Component, txtName, txtRank, txtScore, imgAvatar, btnInvite, lstGiftBox)
};
