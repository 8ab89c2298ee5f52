#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ref.h"

class Button;
class HappinessController;
class Text;

// A gift on the bar of the happiness list, for days in a row. Touched, it tells what it holds.
class RewardBoxHappiness : public Component {
public:
	void SetData(HappinessController* popup, int index, int day);
	// Shows that it was taken.
	void SetUIOff();

protected:
	void OnStart() override;

private:
	Ref<HappinessController> controller;
	int indexReward = 0;

	Ref<Button> btnGift; // with its picture
	Ref<Node> imgTaken;
	Ref<Text> txtDay;
	COMPONENT(RewardBoxHappiness, Component, btnGift, imgTaken, txtDay)
};
