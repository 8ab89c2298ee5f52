#pragma once

#include "engine/core/Component.h"

class Image;
class Sprite;
class Text;
class UIEvent;
struct MemberData;

// A restaurant in the weekly event's window: who leads there, and what the player has reached.
class ItemRestaurant : public Component {
public:
	int indexItem = 0;     // its place in the event's list
	int resID = 0;         // 0: the event has no restaurant for this place, which then stays empty
	int currentUserId = 0; // who leads; 0: nobody, or it can't be read

	void InitUI();
	void InitData();
	// The same while the window is open, for new scores.
	void UpdateScoreRuntime() { InitData(); }
	void OnSetButtonChoose();
	void OnSetButtonNormal();

private:
	void SetNameRest();
	void SetNameRestLock();
	void ShowLeader();
	void ShowMember(const MemberData& member);
	void ShowScores();
	void SetChosen(bool isChosen);

	Ref<Text> txtHighScorePlayer;
	Ref<Text> txtPlayerName;
	Ref<Image> coin; // the restaurant's own
	Ref<Image> imgAvatar;
	Ref<Text> txtRestName;
	Ref<Text> txtRestName2; // while it is locked
	Ref<Text> txtLock;      // why it is
	Ref<Image> iconRestaurant;
	Ref<Image> imgTitle;
	Ref<Image> imgTitle2;
	Ref<Sprite> sprTitleNormal;
	Ref<Sprite> sprTitleChoose;
	Ref<Sprite> sprTitleLocked;
	Ref<Node> bgChoose;
	Ref<Node> bgNormal;
	Ref<Text> txtMeTotalScore; // the player's best one
	Ref<Text> txtTotalScore;
	Ref<Text> txtMeTotalScoreSub;
	Ref<Text> txtTotalScoreSub;
	Ref<Node> root;
	Ref<Node> objLock;
	Ref<Node> objUnlock;
	Ref<UIEvent> uiEvent;

	COMPONENT(ItemRestaurant, Component, indexItem, txtHighScorePlayer, txtPlayerName, coin, imgAvatar, txtRestName, txtRestName2, txtLock,
		iconRestaurant, imgTitle, imgTitle2, sprTitleNormal, sprTitleChoose, sprTitleLocked, bgChoose, bgNormal, txtMeTotalScore, txtTotalScore,
		txtMeTotalScoreSub, txtTotalScoreSub, root, objLock, objUnlock, uiEvent)
};
