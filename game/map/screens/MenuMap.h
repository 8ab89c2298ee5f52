#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

#include <map>
#include <set>

class Button;
class EventPopupMapButton;
struct EventPopupData;

// The map's menu, which folds out: settings, inbox, profile, help. The column of buttons below it makes room. It also places
// the buttons of what the server announces.
class MenuMap : public Component {
public:
	void OnClickButtonMenu();
	void OnClickButtonSetting();
	// The next action runs once the inbox is closed, or the notice that there is no connection.
	void OnClickBtnEmail(Action<> nextAction = {});
	void OnClickBtnProfile();
	void OnClickComingSoon();
	void OnClickBtnHelp();
	// Letters wait in the inbox.
	void ShowMailNote(bool isShown);

	// Makes the buttons of the server's popups that aren't there yet.
	void InitListEventPopupButtons();
	// The template of such a button has come: places a copy of it.
	void SetupDataEventPopupButton(Node* original, const EventPopupData& data);
	// What such a popup offers was taken: its button goes.
	void OnBoughtEvent(int eventId);

protected:
	void OnStart() override;

private:
	void CloseRanks();
	void ShowEntry(Button* entry, float delay);
	void OnBoughtInAppEvent();
	void UpdateRedDotHelpMsg();
	void OpenTrophies();
	void RefreshTrophies();

	Ref<Button> btnMenu;
	Ref<Button> btnSetting;
	Ref<Button> btnEmail;
	Ref<Button> btnProfile;
	Ref<Button> btnComingSoon;
	Ref<Button> btnHelp;
	Ref<Node> redDotMsg; // support has answered
	Ref<Node> redDotMsgAI; // the same in another place, where a template wants it
	Ref<Node> rectRootButton; // the column below, which moves down when the menu opens
	Ref<Node> imgBgMenu;
	bool isShowButton = false;
	float eventBtnPosYTop = -460; // of rectRootButton while it is open
	float eventBtnPosY = -55;

	std::set<int> listLoadingButtons; // asked for, whether they came or not
	std::map<int, Ref<EventPopupMapButton>> dictEventMapButtons; // by the popup's id

	COMPONENT(MenuMap, Component, btnMenu, btnSetting, btnEmail, btnProfile, btnComingSoon, btnHelp, redDotMsg, redDotMsgAI, rectRootButton, imgBgMenu,
		eventBtnPosYTop, eventBtnPosY)
	OPERATIONS(OnClickBtnProfile, OnClickComingSoon)
};
