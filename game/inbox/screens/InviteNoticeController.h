#pragma once

#include "game/ui/popups/UIPopWindows.h"

#include <memory>

class InviteClaimItem;
struct APIResultBase;
struct MemberData;

// Tells who has invited the player, and offers to connect an account, which brings a gift to both.
class InviteNoticeController : public UIPopWindows {
public:
	void Init(const MemberData& userInviteMe);

protected:
	void OnStart() override;

private:
	void OnClickBtnConnect();
	void OnLoginEvent(std::shared_ptr<APIResultBase> result, bool loginCloud);

	Ref<Button> btnConnect;
	Ref<InviteClaimItem> inviteItem;

	COMPONENT(InviteNoticeController, UIPopWindows, btnConnect, inviteItem)
};
