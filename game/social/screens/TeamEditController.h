#pragma once

#include "game/ui/popups/UIPopWindows.h"

// Changes what the player's team tells about itself. It works on a copy until the server has agreed.
class TeamEditController : public UIPopWindows {
public:
	void OnShow() override;
	void OnClickBtnClose() override;

protected:
	void OnStart() override;

private:
	void OnClickBtnAvatar();
	void OnClickBtnConfirm();
	void OnRefused();

	Ref<Button> btnAvatar;
	Ref<Button> btnConfirm;

	COMPONENT(TeamEditController, UIPopWindows, btnAvatar, btnConfirm)
};
