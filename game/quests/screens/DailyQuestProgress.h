#pragma once

#include "engine/core/Component.h"
#include "game/quests/TableDailyQuest.h"

class Button;
class DailyQuestController;
class Text;

// A gift on the bar of the daily quests' window, and the points that it takes.
class DailyQuestProgress : public Component {
public:
	void Init(const DailyQuestDifficulty& gift, DailyQuestController* popup, bool isTaken);

protected:
	void OnStart() override;

private:
	DailyQuestDifficulty data;
	Ref<DailyQuestController> parent;
	Ref<Button> btnGift;
	Ref<Text> txtPoint;
	Ref<Node> imgCheck; // in place of both, once the gift was taken

	COMPONENT(DailyQuestProgress, Component, btnGift, txtPoint, imgCheck)
};
