#pragma once

#include "game/ui/ways/SocialTabData.h"

class Component;

// The popup of friends and teams.
namespace UIUtils {
	// An answer of the server leads there, which the asker's window waits for. Once that has gone, it waits for the map to be free.
	void OpenSocialPopup(Component* asker = nullptr);
	void OpenSocial(SocialTabData data);
	void OpenSocial(SOCIAL_TAB socialTab);
	// Where team mates help each other, or where to find some. Says so while the team isn't known yet.
	void OpenTeamForHelp();
}
