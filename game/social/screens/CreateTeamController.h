#pragma once

#include "game/social/screens/SocialTabController.h"

#include <memory>

class Button;
class Image;
class TeamForm;
class Text;

// The tab that founds a team, for some gems. They are taken once the server has founded it.
class CreateTeamController : public SocialTabController {
public:
	// The data are the team as far as it is filled in.
	void Open(const std::any& data) override;

protected:
	void OnStart() override;

private:
	void OnClickBtnAvatar();
	void OnClickBtnCreate();
	void AskForName();
	void Send();
	static void OnCreated();

	Ref<TeamForm> form;
	Ref<Button> btnAvatar;
	Ref<Button> btnCreate;
	Ref<Image> imgCostIcon;
	Ref<Text> txtCost;

	COMPONENT(CreateTeamController, SocialTabController, btnAvatar, btnCreate, imgCostIcon, txtCost)
};
