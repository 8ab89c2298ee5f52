#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

// The map's button to the daily quests, with the time that is left for their gifts.
class DailyQuestButton : public Component {
public:
	void SetText(const std::string& text);
	// There is one to claim.
	void UpdateRedDot();

private:
	Ref<Button> btnDailyQuest;
	Ref<Text> txtCountDown;
	Ref<Node> redDot;
	Ref<Node> newTaskBubble; // slides out when there are new quests
	float bubbleAnimPosX = 20; // where it stands then, and where it waits
	float bubblePosX = 165;
	COMPONENT(DailyQuestButton, Component, btnDailyQuest, txtCountDown, redDot, newTaskBubble, bubbleAnimPosX, bubblePosX)
};
