#pragma once

#include "game/ui/popups/UIPopWindows.h"

class RewardItem;

// Sends the player's link to friends, and shows what each one who joins brings.
class InviteFriendController : public UIPopWindows {
public:
	void OnShow() override;

	void OnClickBtnMessager();
	void OnClickBtnInvite();
	// For the template's buttons.
	void OnClickBtnTwitter();
	void OnClickBtnFacebook();

protected:
	void OnStart() override;

private:
	void Init();
	// Shares the link if there is a network, and reports it to analytics as that event.
	static void ShareBy(const char* event, void (*share)());

	Ref<Button> btnMessager;
	Ref<Button> btnInvite;
	Ref<Node> rewardsRoot;
	Ref<RewardItem> rewardItem; // copied for each line

	COMPONENT(InviteFriendController, UIPopWindows, btnMessager, btnInvite, rewardsRoot, rewardItem)
	OPERATIONS(OnClickBtnTwitter, OnClickBtnFacebook)
};
