#pragma once

#include "engine/ui/Image.h"
#include "game/ui/popups/UIPopWindows.h"

// What would be gone with the account. Going on takes some seconds, for second thoughts.
class UIDeleteProgress : public UIPopWindows {
public:
	void OnShow() override;

protected:
	void OnCreate() override;
	void OnDestroy() override;

private:
	void CountDown();
	void ShowSeconds(int seconds);
	void OnClickConfirm();

	Ref<Text> txtRestName;
	Ref<Text> txtLevel;
	Ref<Text> txtCoin;
	Ref<Text> txtGem;
	Ref<Image> imgCoin;
	Ref<Text> txtConfirmDis;
	Ref<Button> btnConfirm;
	Ref<Button> btnConfirmDis; // stands there until the time is over
	Ref<Button> btnCancel;

	COMPONENT(UIDeleteProgress, UIPopWindows, txtRestName, txtLevel, txtCoin, txtGem, imgCoin, txtConfirmDis, btnConfirm, btnConfirmDis, btnCancel)
};
