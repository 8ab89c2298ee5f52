#pragma once

#include "game/ui/popups/UIPopWindows.h"

#include <memory>

class InputField;
struct TeamData;

// Invites a player into the own team, with a few words.
class UIInviteJoinTeamMsg : public UIPopWindows {
public:
	// Invites inviteUserId into the player's own team.
	static void Open(int inviteUserId, Action<> onSent);
	// onFinish hears whether the invitation is on its way.
	void Init(std::shared_ptr<TeamData> teamData, int inviteUserId, Action<bool> onFinish = {});

protected:
	void OnStart() override;

private:
	void OnValidInputField(const std::string& text);
	void OnClickBtnEdit();
	void OnClickBtnInvite();

	std::shared_ptr<TeamData> teamData;
	int inviteUserId = 1;
	Action<bool> callBack;

	Ref<Button> btnInvite;
	Ref<Button> btnEdit;
	Ref<InputField> inputField;
	Ref<Image> imgTeam;
	Ref<Text> txtName;

	COMPONENT(UIInviteJoinTeamMsg, UIPopWindows, btnInvite, btnEdit, inputField, imgTeam, txtName)
};
