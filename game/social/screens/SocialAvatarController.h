#pragma once

#include "game/social/TableSocialAvatar.h"
#include "game/ui/popups/UIPopWindows.h"

#include <memory>

class ScrollView;
class SocialAvatarItem;
struct TeamData;

// Chooses a team's emblem. Then the screen that has opened it comes back, with the same record.
class SocialAvatarController : public UIPopWindows {
public:
	// For the tab that founds a team, and for the window that changes one.
	static void OpenForNewTeam(std::shared_ptr<TeamData> team) { Open(team, true); }
	static void OpenForEdit(std::shared_ptr<TeamData> team) { Open(team, false); }

	void InitData(bool createTeamTab);
	void OnSelectAvatar(SocialAvatarItem* item);
	void OnClickBtnClose() override;

protected:
	void OnStart() override;

private:
	static void Open(std::shared_ptr<TeamData> team, bool createTeamTab);
	void OnClickBtnConfirm();

	bool createTeamTab = false; // opened by the tab that founds a team
	std::shared_ptr<TeamData> teamData;
	std::vector<Ref<SocialAvatarItem>> listAvatarItem;
	Ref<SocialAvatarItem> selectedAvatarItem;

	Ref<Button> btnConfirm;
	Ref<SocialAvatarItem> socialAvatarItem;
	Ref<ScrollView> scrollAvatar;

	COMPONENT(SocialAvatarController, UIPopWindows, btnConfirm, socialAvatarItem, scrollAvatar)
};
