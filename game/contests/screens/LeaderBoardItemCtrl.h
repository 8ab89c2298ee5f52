#pragma once

#include "engine/core/Component.h"

class Image;
class Sprite;
class Text;
struct MemberData;

// A row of a level's board: a player, or the Chef.
class LeaderBoardItemCtrl : public Component {
public:
	// index: the place, from 0. A score below 0 stands for none.
	void Init(const MemberData& data, int index);

private:
	void ShowPlayer();
	void ShowFace(const std::string& name, Sprite* face);

	int player = 0;

	Ref<Text> txtRank;
	Ref<Text> txtName;
	Ref<Text> txtScore;
	Ref<Node> imgRank;
	Ref<Node> imgRankTop; // in its place for the first one
	Ref<Image> imgCoin;
	Ref<Node> avatarRoot;
	Ref<Image> imgAvatar;
	Ref<Node> loadIndicator; // until it is known who that is
	Ref<Image> imgBG;
	Ref<Image> scoreBar;
	Ref<Sprite> sprBGMe;
	Ref<Sprite> sprBGMember;
	Ref<Sprite> sprBarMe;
	Ref<Sprite> sprBarMember;
	Ref<Sprite> sprChefAvatar;

	COMPONENT(LeaderBoardItemCtrl, Component, txtRank, txtName, txtScore, imgRank, imgRankTop, imgCoin, avatarRoot, imgAvatar, loadIndicator, imgBG, scoreBar,
		sprBGMe, sprBGMember, sprBarMe, sprBarMember, sprChefAvatar)
};
