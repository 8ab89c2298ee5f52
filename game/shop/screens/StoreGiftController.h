#pragma once

#include "engine/core/Component.h"

class Animator;
class Button;
class Image;
class Sprite;

// The shop's free gift, once a day. StoreGiftManager tells when there is one.
class StoreGiftController : public Component {
protected:
	void OnStart() override;
	void OnEnable() override;

private:
	void UpdateStoreGift();
	void OnClickBtnClaim();

	Ref<Button> btnClaim;
	Ref<Image> imgBox;
	Ref<Image> imgFree;
	Ref<Node> animationLight;
	Ref<Animator> animationBox;
	Ref<Sprite> spriteBox;
	Ref<Sprite> spriteBoxDis;
	Ref<Sprite> spriteFree;
	Ref<Sprite> spriteFreeDis;

	COMPONENT(StoreGiftController, Component, btnClaim, imgBox, imgFree, animationLight, animationBox, spriteBox, spriteBoxDis, spriteFree, spriteFreeDis)
};
