#pragma once

#include "game/ui/popups/UIPopWindows.h"

// Thanks players who have spent much, once in a while, and offers them help. The game takes no money: it only knows of that from older
// versions and support's letters.
class PurchaseUnicornController : public UIPopWindows {
public:
	// An action that opens it when it is due, and then does the next one.
	static Action<> CheckShowUnicornPopup(Action<> nextAction);

protected:
	void OnStart() override;

private:
	Ref<Button> btnSupport;
	Ref<Button> btnOk;

	COMPONENT(PurchaseUnicornController, UIPopWindows, btnSupport, btnOk)
};
