#pragma once

#include "game/ui/popups/UIPopWindows.h"
#include "game/ui/texts/TextDot.h"

#include <memory>

struct TeamData;

// The player's own team: what others read about it, and the way to leave it. The leader can also change it.
class TeamAboutController : public UIPopWindows {
public:
	void OnShow() override;

protected:
	void OnStart() override;

private:
	void Init();
	void UpdateUi();
	void OnClickBtnEdit();
	void OnClickBtnLeave();

	std::shared_ptr<TeamData> teamData;

	Ref<Text> txtName;
	Ref<Text> txtDes;
	Ref<Text> txtMembers;
	TextDot txtType;
	TextDot txtScore;
	TextDot txtRequireStars;
	TextDot txtHelpPoints;
	Ref<Image> imgAvatar;
	Ref<Button> btnLeave;
	Ref<Button> btnEdit;

	COMPONENT(TeamAboutController, UIPopWindows, txtName, txtDes, txtMembers, txtType, txtScore, txtRequireStars, txtHelpPoints, imgAvatar, btnLeave, btnEdit)
};
