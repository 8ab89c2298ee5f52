#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

#include <string>

class Button;
class HeartChoicePopup;
class Image;
class Text;
struct FBAppRequestData;
struct MemberData;

// The base of the rows with friends who ask for hearts, send some or may be asked: a name and a face.
class HeartFriendRow : public Component {
protected:
	// userId: the friend's number in the game, by which the face is found.
	void ShowFriend(const std::string& name, int userId);

private:
	int shownUser = 0;
	Ref<Text> txtName;
	Ref<Image> imgAvatar;

	COMPONENT_BASE(HeartFriendRow, Component, txtName, imgAvatar)
};

// A friend who can be chosen by a tap.
class HeartChoiceRow : public HeartFriendRow {
protected:
	void OnCreate() override;
	void ShowChoice(HeartChoicePopup* popup, const std::string& id);

private:
	std::string networkId;
	Ref<HeartChoicePopup> controller;
	Ref<Button> btnComponent;
	Ref<Node> imgMark;

	COMPONENT_BASE(HeartChoiceRow, HeartFriendRow, btnComponent, imgMark)
};

// A friend who may be asked for a heart.
class FriendAskItemController : public HeartChoiceRow {
public:
	void Init(HeartChoicePopup* popup, const MemberData& data);

private:
	Ref<Text> txtStars;

	COMPONENT(FriendAskItemController, HeartChoiceRow, txtStars)
};

// A friend who has asked for one.
class SendHeartItemController : public HeartChoiceRow {
public:
	void Init(HeartChoicePopup* popup, const FBAppRequestData& data);

	COMPONENT(SendHeartItemController, HeartChoiceRow)
};

// A friend who has sent one.
class AcceptHeartItemController : public HeartFriendRow {
public:
	Ref<Button> btnAccept;

	void Init(const FBAppRequestData& data, Action<> onAccept);

protected:
	void OnCreate() override;

private:
	Action<> accept;

	COMPONENT(AcceptHeartItemController, HeartFriendRow, btnAccept)
};
