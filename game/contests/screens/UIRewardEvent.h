#pragma once

#include "game/ui/popups/UIPopWindows.h"

class ListRow;
class ListView;
class Text;

// All gifts of one board of the weekly event: those that APIEventManager has loaded last, for the board that is shown.
class UIRewardEvent : public UIPopWindows {
protected:
	void OnStart() override;

private:
	void SetUpTitle();
	ListRow* OnGetItemByIndex(ListView* list, int index);

	int NumReward = 0;

	Ref<ListView> scrollReward;
	Ref<Text> txtTitle;

	COMPONENT(UIRewardEvent, UIPopWindows, scrollReward, txtTitle)
};
