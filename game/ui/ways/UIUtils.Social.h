#pragma once

#include "game/ui/ways/SocialTabData.h"

class Component;

// The popup of friends and teams.
namespace UIUtils {
	// For an answer of the server: opens the popup above the asker's window, or, when that is gone, once the player only looks at the map.
	void OpenSocialPopup(Component* asker = nullptr);
	void OpenSocial(SocialTabData data);
	void OpenSocial(SOCIAL_TAB socialTab);
	// Opens the team's chat, where team mates help each other; for players without a team, the list of teams. Until the server has told
	// which team it is, an error notice comes.
	void OpenTeamForHelp();
}
