#pragma once

#include "engine/core/Component.h"
#include "game/ui/ways/SocialTabData.h"

class TutSocialController;

// The base of the social popup's tabs. The popup calls these functions, and each tab overrides those that it needs.
class SocialTabController : public Component {
public:
	SOCIAL_TAB tab = SOCIAL_TAB::DEFAULT;

	// The player has chosen this tab. data: what the popup was opened with, if anything.
	virtual void Open([[maybe_unused]] const std::any& data) { Init(); }
	virtual void Init() {}
	// Closes what lies above the tab: a tab was chosen, or the popup closes.
	virtual void HideBubbles() {}
	// The popup has opened, on whatever tab, or closed.
	virtual void OnPopupShown() {}
	virtual void OnPopupClosed() {}
	// onTeamDataEvent: the player's team may be another one.
	virtual void ResetData() {}

	// Shows that hint once the tab has its rows: over a list that waits for the server, it would explain nothing.
	void Explain(void (TutSocialController::*hint)());

	COMPONENT(SocialTabController, Component, tab)
};
