#pragma once

#include "game/ui/ways/SocialTabData.h"

// The popup of friends and teams.
namespace UIUtils {
	// Mostly an answer of the server opens it, and that may be so late that a level runs by then. Nothing opens above that.
	void OpenSocialPopup();
	bool IsCooking();
	void OpenSocial(SocialTabData data);
	void OpenSocial(SOCIAL_TAB socialTab);
	// Where team mates help each other, or where to find some. Says so while the team isn't known yet.
	void OpenTeamForHelp();
}
