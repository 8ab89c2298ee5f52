#include "game/contests/LevelScoreCommands.h"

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
