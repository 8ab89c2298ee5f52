#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/contests/ItemRanking.h"
#include "game/data/GameRewards.h"

class RankedBoard;

// A row of a contest's ranked list: who stands there, with a name, a face and the gift for the place. Who leads or moderates a
// team can invite players who have none.
class RankedRow : public Component {
public:
	EventQM::ItemRanking currentData;
	// The gift for the place. It flies from here to the player when the contest is over.
	Ref<Button> btnGift;

	void OnClickBtnInvite();
	void OnClickBtnGift();

protected:
	void OnStart() override;
	// Shows everything but the name and the face.
	void ShowPlace(const EventQM::ItemRanking& row, const std::string& reward);
	// Shows the name and the face of currentData's player as soon as they are known. Until then there are none.
	void ShowMember();
	void ShowFace(const std::string& name, Sprite* face);
	// The window with the list.
	RankedBoard* GetBoard() const;
	// Each group has its own colour.
	void SetGroupSprite(Image* image, const std::vector<Ref<Sprite>>& groups) const;

	Ref<Text> txtName;
	Ref<Text> txtRank;
	Ref<Text> txtScore;
	Ref<Image> imgAvatar;
	Ref<Button> btnInvite;
	std::vector<Ref<Node>> lstGiftBox; // by the group's number, from 1

private:
	void SetGiftBox(int index);
	void UpdateInviteButton();

	GameRewards rewards;
	Ref<Sprite> nobody; // the face until the player's arrives

	COMPONENT(RankedRow, Component, btnGift, txtName, txtRank, txtScore, imgAvatar, btnInvite, lstGiftBox)
};
