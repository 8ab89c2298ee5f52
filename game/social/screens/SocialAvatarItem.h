#pragma once

#include "engine/core/Component.h"
#include "game/social/TableSocialAvatar.h"

class Button;
class Image;
class SocialAvatarController;

// An emblem that a team can choose.
class SocialAvatarItem : public Component {
public:
	SocialAvatarData datas;

	void Init(const SocialAvatarData& data, SocialAvatarController* controller);
	void Mark(bool isChosen);

private:
	Ref<Button> btnChoose;
	Ref<Image> imgIcon;
	Ref<Node> imgMark;

	COMPONENT(SocialAvatarItem, Component, btnChoose, imgIcon, imgMark)
};
