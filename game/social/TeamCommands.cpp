#include "game/social/TeamCommands.h"

REGISTER_RESULT(APITeamGetInvitingResult, "team_invite_get_inviting")
REGISTER_RESULT(APIUserInfoGetListResult, "user_info_get_list")
REGISTER_RESULT(APITeamInfoGetListResult, "team_info_get_list")

// {"7": "{\"id\":7, …}"}: what stands before one that can't be read is kept.
template <class Record>
static void ReadById(std::map<int, Record>& records, const Json& texts) {
	for (const auto& [id, text] : texts.Members()) {
		int64_t number = 0;
		if (!Json(id).Get(number)) {
			throw Error("\"" + id + "\" is no id");
		}
		if (auto record = Json::Read<Record>(text.Text())) {
			records.insert_or_assign(int(number), *record);
		}
	}
}

void APIUserInfoGetListResult::Read(const Json&) {
	ReadById(memberData, dataResponse);
}

void APITeamInfoGetListResult::Read(const Json&) {
	ReadById(teamDatas, dataResponse);
}
