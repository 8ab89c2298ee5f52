#pragma once

#include <any>

enum class SOCIAL_TAB : int {
	CREATE_TEAM,
	JOIN_TEAM,
	TOP_TEAM,
	MY_TEAM,
	FRIENDS,
	CHAT,
	SEARCH,
	GUILD_QUEST,
	DEFAULT,
};

// Tells the social popup which tab to open.
struct SocialTabData {
	SOCIAL_TAB tab = SOCIAL_TAB::CREATE_TEAM;
	std::any data; // what that tab starts with: the team to be created
};
