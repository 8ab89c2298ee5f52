#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

// The map's menu, which folds out: settings, inbox, profile, help. It also places the buttons of what the server announces.
class MenuMap : public Component {
public:
	void OnClickButtonMenu();
	void OnClickButtonSetting();
	// The next action runs once the inbox is closed, or the notice that there is no connection.
	void OnClickBtnEmail(Action<> nextAction = {});
	void OnClickBtnProfile();
	void OnClickComingSoon();
	void OnClickBtnHelp();

	// Makes those that aren't there yet.
	void InitListEventPopupButtons();
	// That one was bought: its button goes.
	void OnBoughtEvent(int eventId);

	COMPONENT(MenuMap, Component)
	OPERATIONS(OnClickBtnProfile, OnClickComingSoon)
};
