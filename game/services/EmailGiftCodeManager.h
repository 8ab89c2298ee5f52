#pragma once

#include "engine/core/Action.h"

#include <string>

// Asks players for their e-mail address, once after a purchase and then now and then on the map, and brings the gift for it.
class EmailGiftCodeManager {
public:
	// Somebody can write letters: there is a server, and the game wants addresses.
	static bool IsEnabled();
	// After something was bought. True only once: then open it.
	static bool CanAutoPopupEmail();
	// nextAction comes when it is closed.
	static void OpenPopupEmail(Action<> nextAction = {});

	// The player has given one.
	static bool IsEmailInputed();
	// "anna@mail.test", also with blanks around it.
	static bool IsAddress(const std::string& text);
	// With reset_claim it may bring a gift. onFinish hears whether an answer came, and a text that speaks against the address:
	// the key is empty once the server has it. A refusal isn't answered at all.
	static void SendEmail(const std::string& email, int reset_claim, Action<bool, std::string> onFinish);
	// Both came with a link from a letter. The map's chain asks for the gift, if they can be right.
	static void SetData(const std::string& email, const std::string& giftCode);

	// A gift that the server has granted waits to be shown on the map.
	static bool HasUnClaimReward();
	static void SetUnClaimReward(bool available);
	static void ShowGiftBox(Action<> nextAction);

	// Steps of the map's chain: a gift that came by mail, and the question for an address some days after the first one.
	static Action<> CanAutoPopupReward(Action<> nextAction);
	static Action<> CanAutoPopupEmailMap(Action<> nextAction);
	// The question was closed without an answer: it comes back in some days, or in many.
	static void NoteClosed(bool isRare);

private:
	static inline bool openByDeepLink = false; // the player waits for that gift
};
