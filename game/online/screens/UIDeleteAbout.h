#pragma once

#include "game/ui/popups/UIPopWindows.h"

// The player's id and the game's version, for talks with the support.
class UIDeleteAbout : public UIPopWindows {
public:
	void OnShow() override;

protected:
	void OnCreate() override;

private:
	void OnClickDelete();
	void OnClickCopy();

	Ref<Text> txtUserId;
	Ref<Text> txtVersion;
	Ref<Button> btnDelete; // leads to deleting the account, for who has one
	Ref<Button> btnCopy;

	COMPONENT(UIDeleteAbout, UIPopWindows, txtUserId, txtVersion, btnDelete, btnCopy)
};
