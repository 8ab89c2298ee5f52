#pragma once

#include "game/ui/popups/UIPopWindows.h"

// Tells that a daily quest is done, for a moment. A tap leads there.
class DailyQuestAlert : public UIPopWindows {
public:
	using UIPopWindows::Init;
	void Init(const std::string& text, int id);
	void OnShow() override;
	void OnClickBtnOutSide() override;

protected:
	void OnStart() override;
	void OnDestroy() override;
	float FadeBlur() const override { return 0; }

private:
	void OnClickBtnDailyQuest();

	int taskId = 1;
	Tween tweener; // until it closes by itself
	Ref<Button> btnDailyQuest;
	Ref<Text> txtTitle;

	COMPONENT(DailyQuestAlert, UIPopWindows, btnDailyQuest, txtTitle)
};
