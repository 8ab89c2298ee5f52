#pragma once

#include "game/ui/popups/UIPopWindows.h"

class HappinessItem;
class Image;

// Leads through a task of the happiness list: counts down while the player does it, or writes out a few words to read.
class HappinessTimerController : public UIPopWindows {
public:
	void Init(HappinessItem* row);
	void OnClickBtnClose() override;

private:
	void CountDown();
	void ShowTime();
	Routine PlayText();
	void OnClickBtnDone();

	Ref<HappinessItem> happinessItem;
	double countDown = 0; // its end in real time, which no change of the device's clock moves
	std::string story;

	Ref<Image> imgTask;
	Ref<Node> countTimeObj;
	Ref<Text> txtTimer;
	Ref<Text> txtContent;
	Ref<Text> txtContent2;
	Ref<Button> btnDone;
	COMPONENT(HappinessTimerController, UIPopWindows, imgTask, countTimeObj, txtTimer, txtContent, txtContent2, btnDone)
};
