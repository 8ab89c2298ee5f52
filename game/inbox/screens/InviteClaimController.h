#pragma once

#include "game/ui/popups/UIPopWindows.h"

#include <memory>
#include <vector>

class InviteClaimItem;
class ScrollView;
struct APIResultBase;
struct ServerGift;

// Friends who came through the player's link, and the thanks for them. The map opens it and tells who came.
class InviteClaimController : public UIPopWindows {
public:
	void Init(const std::vector<int>& friends);
	// Claims the thanks in place of closing, if the player hasn't done so yet.
	void OnClickBtnClose() override;

protected:
	void OnStart() override;

private:
	void UpdateInviteClaimItem();
	void UpdateMsgText();
	bool CanClose() const;
	void OnClickBtnClaim();
	void OnClaim();
	void OnClaimed(std::shared_ptr<APIResultBase> answer, const ServerGift& gift);
	void ShowGift(const ServerGift& gift);

	Ref<InviteClaimItem> inviteClaimItem; // copied for each friend
	Ref<Button> btnCollect;
	Ref<Text> txtMsg;
	Ref<ScrollView> scrollRect;
	std::vector<Ref<InviteClaimItem>> inviteClaimItems;
	std::vector<int> listInvitedIds;
	bool isAsked = false;

	COMPONENT(InviteClaimController, UIPopWindows, inviteClaimItem, btnCollect, txtMsg, scrollRect)
};
