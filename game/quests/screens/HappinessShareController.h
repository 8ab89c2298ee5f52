#pragma once

#include "game/ui/popups/UIPopWindows.h"

class Sprite;
struct Pixels;

// After every third day in a row of the happiness list: a picture to show to friends.
class HappinessShareController : public UIPopWindows {
protected:
	void OnStart() override;

private:
	void OnClickBtnShare();
	static Pixels DeCompress(const Sprite& sprite);

	Ref<Button> btnShare;
	Ref<Sprite> spriteShare;
	COMPONENT(HappinessShareController, UIPopWindows, btnShare, spriteShare)
};
