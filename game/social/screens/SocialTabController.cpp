#include "game/social/screens/SocialTabController.h"

#include "game/social/screens/TutSocialController.h"
#include "game/ui/screens/WaitingRing.h"

REGISTER(SocialTabController)

void SocialTabController::Explain(void (TutSocialController::*hint)()) {
	StartRoutine([this, hint]() -> Routine {
		auto isFilled = [this] { return !node->GetBelow<WaitingRing>(); };
		co_await Until(isFilled);
		if (TutSocialController* hints = TutSocialController::Instance()) {
			(hints->*hint)();
		}
	});
}
