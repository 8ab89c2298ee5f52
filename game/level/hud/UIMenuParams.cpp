#include "game/level/hud/UIMenuParams.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Keys.h"
#include "game/tutorials/TutorialManager.h"

namespace Gameplay {
	REGISTER(UIMenuParams)

	void UIMenuParams::OnUpdate() {
		TellWhenLetGo();
	}

	// The touch that ends hides the card before its next update.
	void UIMenuParams::OnDisable() {
		TellWhenLetGo();
	}

	// Tutorials wait for the player to put the card away.
	void UIMenuParams::TellWhenLetGo() {
		if (!Keys::IsAnyHeld()) {
			TutorialManager::OnCloseMenu();
		}
	}
}
