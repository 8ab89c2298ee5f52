#pragma once

#include "engine/core/Component.h"
#include "engine/motion/Tween.h"

class Button;
class Text;

// The map's button to the daily quests, with the time that is left for their gifts.
class DailyQuestButton : public Component {
public:
	void SetText(const std::string& text);
	// It shows that a quest can be claimed.
	void UpdateRedDot();

protected:
	void OnEnable() override;
	void OnStart() override;
	void OnDestroy() override;

private:
	void ShowTimeLeft();
	void UpdateNewBubbleUi();
	void ShowAgain();
	void PlayAnimation();
	void OnClickBtnDailyQuest();

	Tween slide;
	bool isUnseen = false; // the bubble slides, or slid under a popup
	Ref<Button> btnDailyQuest;
	Ref<Text> txtCountDown;
	Ref<Node> redDot;
	Ref<Node> newTaskBubble; // slides out when there are new quests
	float bubbleAnimPosX = 20; // where it stands then, and where it waits
	float bubblePosX = 165;
	COMPONENT(DailyQuestButton, Component, btnDailyQuest, txtCountDown, redDot, newTaskBubble, bubbleAnimPosX, bubblePosX)
};
