#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "game/social/MemberData.h"

class Button;
class Image;
class Sprite;
class Text;

// A member in the list of a team: place, name, face and role, stars or points in the team quest, and how often the member has
// helped. A template may leave some of it out.
class MemberItemController : public Component {
public:
	MemberData memberData;

	// The rank is the place in the list, from 0.
	void Init(const MemberData& data, int rank, bool leader, bool moderator);
	// What a tap on the row does; nothing without one.
	void SetClickAction(Action<> action) { onClickCallBack = action; }

protected:
	void OnCreate() override;

private:
	void ShowScore();

	Action<> onClickCallBack;

	Ref<Text> txtRank;
	Ref<Text> txtName;
	Ref<Text> txtHelpPoints;
	Ref<Text> txtStars;
	Ref<Text> txtScoreEvent;
	Ref<Image> imgRank;
	Ref<Image> imgRankNormal;
	Ref<Node> imgLeader;
	Ref<Node> moderatorBanner;
	Ref<Image> imgBG;
	Ref<Image> imgTarget;
	Ref<Image> imgAvatar;
	Ref<Node> scoreEventRoot;
	Ref<Node> starRoot;
	std::vector<Ref<Sprite>> medals;
	Ref<Button> btnAction;

	COMPONENT(MemberItemController, Component, txtRank, txtName, txtHelpPoints, txtStars, txtScoreEvent, imgRank, imgRankNormal, imgLeader, moderatorBanner,
		imgBG, imgTarget, imgAvatar, scoreEventRoot, starRoot, medals, btnAction)
};
