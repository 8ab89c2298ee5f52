#pragma once

#include "engine/core/Component.h"
#include "game/ui/ways/StoreArgs.h"

class Button;
class Image;
class Sprite;

// One of the shop's tab buttons.
class StoreBtn : public Component {
public:
	STORE_TYPE storeType = STORE_TYPE::IAP;
	Ref<Button> btnTab;

	// The open tab's button can't be tapped.
	void SetSelected(bool isSelected);

private:
	Ref<Image> imgLight;
	Ref<Sprite> spriteSelected;
	Ref<Sprite> spriteDeselect;

	COMPONENT(StoreBtn, Component, storeType, btnTab, imgLight, spriteSelected, spriteDeselect)
};
