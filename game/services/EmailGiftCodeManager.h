#pragma once

#include "engine/core/Action.h"

#include <string>

// Asks players for their e-mail address, for gifts that come by mail.
class EmailGiftCodeManager {
public:
	// After something was bought. True only once: then open it.
	static bool CanAutoPopupEmail();
	// nextAction comes when it is closed.
	static void OpenPopupEmail(Action<> nextAction = {});
	// The player has given one.
	static bool IsEmailInputed();
	// Both came with a link. The map opens the popup for gift codes with them, if they can be right.
	static void SetData(const std::string& email, const std::string& giftCode);

	// Steps of the map's chain: a gift that came by mail, and the question for an address some days after the first one.
	static Action<> CanAutoPopupReward(Action<> nextAction);
	static Action<> CanAutoPopupEmailMap(Action<> nextAction);
};
