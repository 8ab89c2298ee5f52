#pragma once

#include "game/online/screens/ConnectPopup.h"

class InviteClaimItem;
struct MemberData;

// Tells who has invited the player, and offers to connect an account, which brings a gift to both.
class InviteNoticeController : public ConnectPopup {
public:
	void Init(const MemberData& userInviteMe);

protected:
	void OnStart() override;

private:
	void OnClickBtnConnect();

	Ref<Button> btnConnect;
	Ref<InviteClaimItem> inviteItem;

	COMPONENT(InviteNoticeController, ConnectPopup, btnConnect, inviteItem)

	// --- nothing calls these yet ---
	void OnLoginEvent(std::shared_ptr<APILoginResult> result, bool loginCloud) { OnLoginSucess(result, loginCloud); }
};
