#pragma once

#include "game/ui/popups/UIPopWindows.h"

#include <memory>

class InputField;
struct APIResultBase;
struct ServerGift;

// Takes a friend's code, which brings a gift, once. The settings open it.
class ReferalController : public UIPopWindows {
public:
	void OnClickBtnClaim();

protected:
	void OnStart() override;

private:
	void OnClaimed(std::shared_ptr<APIResultBase> answer, const ServerGift& gift);
	void ShowGift(const ServerGift& gift);

	Ref<Button> btnClaim;
	Ref<InputField> inputReferal;

	COMPONENT(ReferalController, UIPopWindows, btnClaim, inputReferal)
};
