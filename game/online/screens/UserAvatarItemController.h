#pragma once

#include "engine/ui/Image.h"
#include "game/data/TableUserAvatar.h"

class Button;
class UserAvatarController;

// One portrait to choose.
class UserAvatarItemController : public Component {
public:
	void Init(UserAvatarController* controller, const UserAvatarData& datas);
	void Select();
	void Deselect();
	int GetId() const { return datas.id; }

private:
	void LoadPicture();

	UserAvatarData datas;
	Ref<UserAvatarController> controller;
	Ref<Button> btnChoose;
	Ref<Image> imgAvatar;
	Ref<Node> imgCheck; // it is the chosen one
	Ref<Node> imgFB;    // it comes from the account

	COMPONENT(UserAvatarItemController, Component, btnChoose, imgAvatar, imgCheck, imgFB)
};
