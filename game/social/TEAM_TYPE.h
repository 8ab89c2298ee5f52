#pragma once

// Who may join a team.
enum class TEAM_TYPE : int {
	OPEN = 0,   // everybody with enough stars
	CLOSED = 1, // whom its leader or a moderator lets in
};
