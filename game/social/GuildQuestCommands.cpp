#include "game/social/GuildQuestCommands.h"

#include "game/data/DataLoginUtils.h"
#include "game/foundation/BuildSettings.h"
#include "game/foundation/Md5Utils.h"

namespace Social::Guild {
	REGISTER_RESULT(APITeamQuestGetCurrentResult, "team_quest_get_current")
	REGISTER_RESULT(APITeamQuestGetEventInfoResult, "team_quest_get_event_info")
	REGISTER_RESULT(APITeamQuestGetLeaderBoardResult, "team_quest_get_leaderboard")
	REGISTER_RESULT(APITeamQuestGetLeaderBoardMemberResult, "team_quest_get_leaderboard_member")
	REGISTER_RESULT(APITeamQuestMeResult, "team_quest_me")
	REGISTER_RESULT(APITeamQuestGetLeaderBoardTopTeamResult, "team_quest_get_leaderboard_top_team_by_page")
	REGISTER_RESULT(APITeamQuestGetLeaderBoardTopTeamCountryResult, "team_quest_get_leaderboard_top_team_by_country_by_page")
	REGISTER_RESULT(APITeamQuestGetScoreMeResult, "team_quest_get_score_me")
	REGISTER_RESULT(APITeamQuestGetRewardConfigResult, "team_quest_get_reward_config")
	REGISTER_RESULT(APITeamQuestGetRewardEventsResult, "team_quest_get_reward_events")

	APITeamQuestGetLeaderBoardTopTeamCountry::APITeamQuestGetLeaderBoardTopTeamCountry(int page)
		: APITeamQuest("team_quest_get_leaderboard_top_team_by_country_by_page") {
		isQuestion = true;
		AddField("country", DataLoginUtils::GetPlayerCountry());
		AddField("page", page);
	}

	void APITeamQuestGetLeaderBoardTopTeamResult::Read(const Json&) {
		Fill(eventConfig, dataResponse["event"]);
		Fill(leaderBoards, dataResponse["leaderboard"]);
		LeaveOutNulls(leaderBoards);
	}

	APITeamQuestAddMulti::APITeamQuestAddMulti(const std::string& jsonScore) : APITeamQuest("team_quest_add_multi_v2") {
		AddField("score", jsonScore);
		AddField("hash", Md5Utils::CreateMD5Hash(jsonScore + BuildSettings::Get().score_salt));
	}
}
