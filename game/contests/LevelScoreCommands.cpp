#include "game/contests/LevelScoreCommands.h"

REGISTER_RESULT(APIHighScoreGlobalResult, "highscore_level_get_global")
REGISTER_RESULT(APIHighScoreGetTeamResult, "highscore_level_get_team")
REGISTER_RESULT(APIHighScoreGetFriendResult, "highscore_level_get_friend")

APILevelBoard::APILevelBoard(const std::string& protocol, int restId, int tier, int level) : APIBase(protocol) {
	AddUserInfoParams();
	AddField("rest_id", restId);
	AddField("tier", tier);
	AddField("level", level);
}

static std::optional<std::vector<MemberData>> ReadBoard(const Json& rows) {
	std::optional<std::vector<MemberData>> board;
	if (rows.IsList()) {
		FromJson(board.emplace(), rows);
	}
	return board;
}

void APIHighScoreGlobalResult::Read(const Json&) {
	if (dataResponse["me"].IsObject()) {
		FromJson(myRank.emplace(), dataResponse["me"]);
	}
	globalRank = ReadBoard(dataResponse["global"]);
}

void APIHighScoreGetTeamResult::Read(const Json&) {
	listMember = ReadBoard(dataJArray);
}

void APIHighScoreGetFriendResult::Read(const Json&) {
	datas = ReadBoard(dataJArray);
}

// --- nothing calls these yet ---

REGISTER_RESULT(APIHighScoreGetMeResult, "highscore_level_get_me")
REGISTER_RESULT(APIHighScoreAddResult, "highscore_level_add")
REGISTER_RESULT(APIHighScoreAddMultiResult, "highscore_level_add_multi")

void APIHighScoreGetMeResult::Read(const Json&) {
	score = dataResponse["score"].Int();
}

void APIHighScoreAddResult::Read(const Json&) {
	rest_id = dataResponse["rest_id"].Int();
	tier = dataResponse["tier"].Int();
	level = dataResponse["level"].Int();
	score = dataResponse["score"].Int();
}

void APIHighScoreAddMultiResult::Read(const Json&) {
	Fill(listUpdated, dataResponse["data"]);
}
