#pragma once

#include "engine/core/Action.h"

#include <memory>

class Sprite;
struct TeamData;

// The player's team.
class SocialManager {
public:
	// Null without one, and while nobody knows. It may also be one that the player only asked to join: see join_status.
	static inline std::shared_ptr<TeamData> m_teamData;
	// The one before the last change.
	static inline std::shared_ptr<TeamData> prevTeamData;

	static bool IsUnlockSocial();
	// The player is in one.
	static bool IsJoinTeam();

	// The player's own picture. That of a connected account comes later, after another one.
	static void GetMyAvatar(Action<Sprite*> onLoaded);
	// The team's emblem; null without one.
	static Sprite* GetMyTeamAvatar();
};
