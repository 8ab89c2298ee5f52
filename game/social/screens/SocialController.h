#pragma once

#include "game/ui/popups/UIPopWindows.h"
#include "game/ui/ways/SocialTabData.h"

#include <memory>

class Image;
class SocialBtn;
class SocialTabController;
struct TeamData;

// The popup of teams and friends, with a tab for each thing to do there. It stays in memory; starting a level ends it.
// Where a tab leads to another window, it closes this popup first, with HideBack, and opens it again afterwards: UIUtils::OpenSocial.
class SocialController : public UIPopWindows {
public:
	// Colours of places in lists: the first three, and all others.
	static constexpr const char* medalColors[] = {"9C472B", "576A8B", "A75D0A"};
	static constexpr const char* rankColor = "9B4528";
	static constexpr float LOAD_INDICATOR_TIME = 5; // seconds that the map's button waits for the team

	// Null when there is none. It may be hidden.
	static SocialController* GetInstance() { return Instance; }
	// Closes the popup, if it is open.
	static void HideBack();

	void OpenTab(const SocialTabData& data);
	void OpenTab(SOCIAL_TAB chosen) { OpenTab(SocialTabData{.tab = chosen}); }

	void OnShow() override;
	void OnClickBtnClose() override;

protected:
	void OnCreate() override;
	void OnStart() override;

private:
	void InitData();
	void ShowLayout();
	void OpenUsualTab();
	void OnClickBtnSocial(SOCIAL_TAB chosen, const std::any& data);
	void LeaveTab();
	void ShowBtn(SOCIAL_TAB chosen);
	void ShowHint(SocialTabController* opened);
	void TellWhoJoined();
	void OnTeamData(std::shared_ptr<TeamData> oldData, std::shared_ptr<TeamData> newData);
	void OnTeamRenamed();

	static inline Ref<SocialController> Instance;
	bool haveJoinedTeam = false; // the popup shows the tabs and the head for a member
	SOCIAL_TAB currentTab = SOCIAL_TAB::DEFAULT; // DEFAULT while the popup is closed

	std::vector<Ref<SocialBtn>> socialButtons;
	std::vector<Ref<SocialTabController>> listSocialTab;
	Color btnTextColor_Select;
	Color btnTextColor_UnSelect;
	Ref<Node> flyParent; // where tips rise
	// The head, with a team and without one.
	Ref<Node> objJoined;
	Ref<Node> notJoin;
	Ref<Text> txtTeamName;
	Ref<Image> imgAvatar;
	Ref<SocialBtn> btnChat;
	Ref<SocialBtn> btnMyTeam;
	Ref<SocialBtn> btnCreateTeam;
	Ref<SocialBtn> btnJoinTeam;

	COMPONENT(SocialController, UIPopWindows, socialButtons, listSocialTab, btnTextColor_Select, btnTextColor_UnSelect, flyParent, objJoined, notJoin,
		txtTeamName, imgAvatar, btnChat, btnMyTeam, btnCreateTeam, btnJoinTeam)
};
