#pragma once

#include "game/ui/popups/UIPopWindows.h"

// Tells how long hearts are still unlimited. Opens from the top bar.
class UIInfinityHeart : public UIPopWindows {
protected:
	void InitBtnEvents() override;
	void UpdateUI() override;
	void OnStart() override;

private:
	void OnTick();

	Ref<Text> txtTime;
	Ref<Button> btnOk;

	COMPONENT(UIInfinityHeart, UIPopWindows, txtTime, btnOk)
};
