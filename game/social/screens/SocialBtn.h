#pragma once

#include "engine/core/Component.h"
#include "engine/values/Color.h"
#include "engine/values/Vector.h"
#include "game/ui/ways/SocialTabData.h"

class Button;
class Image;
class Sprite;
class Text;

// The button of a tab of the social popup.
class SocialBtn : public Component {
public:
	SOCIAL_TAB tab = SOCIAL_TAB::DEFAULT;
	Ref<Button> btnComponent;

	void OnSelect(Color color) { Show(spriteSelect, color); }
	void OnDis(Color color) { Show(spriteDis, color); }

private:
	void Show(Sprite* sprite, Color color);

	Ref<Image> imgIcon;
	Ref<Text> txtBtn;
	Ref<Sprite> spriteDis;
	Ref<Sprite> spriteSelect;

	COMPONENT(SocialBtn, Component, tab, btnComponent, imgIcon, txtBtn, spriteDis, spriteSelect)
};
