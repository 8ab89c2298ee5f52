#pragma once

#include "game/foundation/Singleton.h"

class Button;

// A hint for each tab of the social popup. Each shows once, when its tab is first opened; lessons of the map go before them.
class TutSocialController : public Singleton<TutSocialController> {
public:
	void ShowTutJoinTeam() { Show(tutJoinTeam, "join_team", "TeamTutJoinTeam"); }
	void ShowTutCreatTeam() { Show(tutCreatTeam, "creat_team", "TeamTutCreateTeam"); }
	void ShowTutTopTeam() { Show(tutTopTeam, "top_team", "TeamTutTopTeam"); }
	void ShowTutMyTeam() { Show(tutMyTeam, "my_team", "TeamTutMyTeam"); }
	void ShowTutChat() { Show(tutChat, "chat", "TeamTutChat"); }
	// Of the friends' tab, with a connected account and without one.
	void ShowTutFB() { Show(tutFB, "fb", "TeamTutFB"); }
	void ShowTutFBConnect() { Show(tutFBConnect, "fb_connect", "TeamTutConnectFB"); }
	void HideAllTut();

protected:
	void OnCreate() override;
	void OnEnable() override { HideAllTut(); }

private:
	void Show(Ref<Node> hint, const char* seenKey, const char* event);

	Ref<Node> tutJoinTeam;
	Ref<Node> tutCreatTeam;
	Ref<Node> tutTopTeam;
	Ref<Node> tutFB;
	Ref<Node> tutFBConnect;
	Ref<Node> tutChat;
	Ref<Node> tutMyTeam;
	Ref<Button> btnFinish; // lies over the whole screen

	COMPONENT(TutSocialController, Singleton<TutSocialController>, tutJoinTeam, tutCreatTeam, tutTopTeam, tutFB, tutFBConnect, tutChat, tutMyTeam, btnFinish)
};
