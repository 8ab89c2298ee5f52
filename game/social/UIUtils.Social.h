#pragma once

#include "game/social/SocialTabData.h"

// The popup of friends and teams.
namespace UIUtils {
	void OpenSocialPopup();
	void OpenSocial(SocialTabData data);
	void OpenSocial(SOCIAL_TAB socialTab);
}
