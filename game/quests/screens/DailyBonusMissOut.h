#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

class Button;
class Text;
struct DailyBonusData;

// Asks who has missed a day: begin the calendar again, or go on for some gems? It lies over the daily bonus until that is answered.
class DailyBonusMissOut : public Component {
public:
	void Init(const DailyBonusData& missed, Action<> startOver, Action<> keepProgress);

protected:
	void OnStart() override;

private:
	void OnClickBtnStartOver();
	void OnClickBtnSaveProgress();
	void End(const char* event, const Action<>& answer);

	int day = 0;
	int price = 0;
	Action<> startOverCallBack;
	Action<> saveProgressCallBack;
	Ref<Text> txtPrice;
	Ref<Button> btnStartOver;
	Ref<Button> btnSaveProgress;

	COMPONENT(DailyBonusMissOut, Component, txtPrice, btnStartOver, btnSaveProgress)
};
