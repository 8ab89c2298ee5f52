#pragma once

#include "game/server/APIBase.h"
#include "game/server/APIResultBase.h"
#include "game/social/MemberData.h"
#include "game/social/TeamData.h"

#include <map>
#include <vector>

// The commands about teams and other players.

// Whom the team has invited; user_id asks.
struct APITeamGetInviting : APIBase {
	APITeamGetInviting(int team_id, int user_id) : APIBase("team_invite_get_inviting") {
		data.clear();
		AddField("team_id", team_id);
		AddField("user_id", user_id);
	}
};

struct APITeamGetInvitingResult : APIResultBase {
	std::vector<int> userIds;

protected:
	void Read(const Json&) override { Fill(userIds, dataJArray); }
};

// The ids are a JSON list.
struct APIUserInfoGetList : APIBase {
	explicit APIUserInfoGetList(const std::string& user_ids) : APIBase("user_info_get_list") {
		AddUserInfoParams();
		AddField("user_ids", user_ids);
	}
};

struct APIUserInfoGetListResult : APIResultBase {
	std::map<int, MemberData> memberData;

protected:
	void Read(const Json& answer) override;
};

struct APITeamInfoGetList : APIBase {
	explicit APITeamInfoGetList(const std::string& team_ids) : APIBase("team_info_get_list") {
		AddUserInfoParams();
		AddField("team_ids", team_ids);
	}
};

struct APITeamInfoGetListResult : APIResultBase {
	std::map<int, TeamData> teamDatas;

protected:
	void Read(const Json& answer) override;
};
