#pragma once

#include "game/ui/popups/UIPopWindows.h"

class Image;

// Opens when the truck has more lollipops than the player can carry, and takes as many as there is room for.
class UILollipopCapacity : public UIPopWindows {
public:
	void SetData(int held, int capacity, Action<> onCollect);
	void OnClickBtnCollect();

protected:
	void OnStart() override;

private:
	Action<> callBack;
	Ref<Text> txtContent;
	Ref<Text> txtProgress;
	Ref<Image> collectProgressAmount;
	Ref<Text> txtCollectQty;
	Ref<Button> btnCollect;

	COMPONENT(UILollipopCapacity, UIPopWindows, txtContent, txtProgress, collectProgressAmount, txtCollectQty, btnCollect)
};
