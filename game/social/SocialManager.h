#pragma once

#include "engine/core/Action.h"
#include "game/social/MemberData.h"
#include "game/social/TeamData.h"

#include <map>
#include <memory>

class Sprite;

// The player's team, and what is known of other players and teams.
class SocialManager {
public:
	// Null without one, and while nobody knows. It may also be one that the player only asked to join: see join_status.
	static inline std::shared_ptr<TeamData> m_teamData;
	// The one before the last change.
	static inline std::shared_ptr<TeamData> prevTeamData;

	static bool IsUnlockSocial();
	// The player is in one.
	static bool IsJoinTeam();
	static std::shared_ptr<TeamData> GetMyTeamData() { return m_teamData; }

	// --- other players and teams, by their ids ---
	// Lists show who they find here. They ask for the others, and refresh when MEMBER_DATA_LOAD or TEAM_DATA_LOAD is posted
	// (NotificationCenterEvent). What is known isn't asked for again.
	static inline std::map<int, MemberData> dictMemberDatas;
	static inline std::map<int, TeamData> dictTeamDatas;
	// Null when nobody knows yet.
	static const MemberData* FindMember(int userId);
	static const TeamData* FindTeam(int teamId);
	// These post at once when all are known, apart from GetTeamDataList, which then does nothing.
	static void GetMemberDataList(const std::vector<int>& userIds);
	static void CheckMemberDataExits(const std::vector<MemberData>& members);
	static void GetTeamDataList(const std::vector<int>& teamIds);
	static void CheckTeamDataExits(const std::vector<MemberData>& members);
	static void ClearMyTeamDataFromDict();
	// The player has another name or picture.
	static void ReloadMyProfileData();
	// Another player has taken this one's place.
	static void ForgetOthers();

	// --- pictures; those of connected accounts come later, after another one ---
	static void GetMemberAvatar(int memberId, int avatarId, const std::string& avatarUrl, Action<Sprite*> onLoaded);
	static void GetMyAvatar(Action<Sprite*> onLoaded);
	// The team's emblem; null without one.
	static Sprite* GetMyTeamAvatar();
};
