#pragma once

#include "engine/core/Component.h"
#include "game/social/MemberData.h"

class Button;
class FriendController;
class Image;
class Sprite;
class Text;

// A friend in the list: place, face, name, stars and team. Who leads a team can invite those without one.
class FriendItemController : public Component {
public:
	void Init(const MemberData& data, int rank, bool isInvited, FriendController* controller);

protected:
	void OnCreate() override;

private:
	void ShowTeam(bool isInvited);
	void OnClickBtnInvite();

	MemberData memberData;
	Ref<FriendController> controller;

	Ref<Button> btnInvite;
	Ref<Button> btnInviteDis;
	Ref<Node> imgNoTeam;
	Ref<Node> avatarRoot;
	Ref<Text> txtRank;
	Ref<Text> txtName;
	Ref<Text> txtStars;
	Ref<Image> imgAvatar;
	Ref<Image> imgRank;
	Ref<Image> imgRankNormal;
	Ref<Image> imgTeam;
	Ref<Text> txtTeam;
	std::vector<Ref<Sprite>> medals;

	COMPONENT(FriendItemController, Component, btnInvite, btnInviteDis, imgNoTeam, avatarRoot, txtRank, txtName, txtStars, imgAvatar, imgRank, imgRankNormal, imgTeam,
		txtTeam, medals)
};
