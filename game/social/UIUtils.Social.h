#pragma once

#include "game/social/SocialTabData.h"

// The popup of friends and teams.
namespace UIUtils {
	void OpenSocialPopup();
	void OpenSocial(SocialTabData data);
	void OpenSocial(SOCIAL_TAB socialTab);
	// Where team mates help each other, or where to find some. Says so while the team isn't known yet.
	void OpenTeamForHelp();
}
