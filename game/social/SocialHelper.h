#pragma once

// Small questions about the player's team, and when friends are to be invited.
class SocialHelper {
public:
	static bool HasJoinTeam();
	static bool IsLeader();
	static bool IsModerator();
	static bool IsLeaderOrModerator();

	static void CountLevelWinAutoPopupInvite();
};
