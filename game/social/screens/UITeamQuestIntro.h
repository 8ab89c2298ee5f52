#pragma once

#include "game/social/GuildQuestManager.h"
#include "game/ui/popups/UIPopWindows.h"

// Explains a new team quest: what counts, and how long. Going on leads to the team; closing it leaves the map as it was.
class UITeamQuestIntro : public UIPopWindows {
public:
	using Quest = Social::Guild::GuildQuestManager::Quest;
	// The quest counts as introduced from then on. onContinue is what comes instead of the social popup.
	static void Open(Quest quest, Action<> onHide, Action<> onContinue = {});

	void Init(Quest config, Action<> continueCallBack = {});

protected:
	void InitBtnEvents() override;

private:
	void OnCountTime();
	void OnClickBtnContinue();

	Quest config;
	Action<> continueCallBack;
	Ref<Button> btnContinue;
	Ref<Text> txtTimeRemain;
	Ref<Text> txtContent;

	COMPONENT(UITeamQuestIntro, UIPopWindows, btnContinue, txtTimeRemain, txtContent)
};
