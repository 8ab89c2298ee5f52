#include "game/contests/CompetitionCommands.h"

namespace EventQM {
	REGISTER_RESULT(APIGetCurrentResult, "event_qm_get_current")
	REGISTER_RESULT(APISetGetUserRestResult, "event_qm_set_get_user_rest")
	REGISTER_RESULT(APIGetLeaderBoardResult, "event_qm_get_leaderboard")
	REGISTER_RESULT(APIGetLeaderBoardChampionResult, "event_qm_get_leaderboard_champions")
	REGISTER_RESULT(APIGetLeaderBoardChampionMeResult, "event_qm_get_leaderboard_champion_me")
	REGISTER_RESULT(APIGetRewardResult, "event_qm_get_reward_config")
	REGISTER_RESULT(APIGetRewardEventResult, "event_qm_get_reward_events")
	REGISTER_RESULT(APIGetEventInforResult, "event_qm_get_event_info")

	APIAddMulti::APIAddMulti(const std::vector<ModelScore>& scores) : APIBase("event_qm_add_multi") {
		AddUserInfoParams();
		AddField("list_score", ToJson(scores));
	}

	void APIGetCurrentResult::Read(const Json&) {
		Fill(modelEvent, dataJArray);
	}

	void APISetGetUserRestResult::Read(const Json&) {
		if (dataResponse.Size() > 0) {
			ModelSetGetUserRest standing;
			FromJson(standing, dataResponse);
			model = standing;
		}
	}

	void APIGetLeaderBoardResult::Read(const Json&) {
		Fill(listRanking, dataJArray);
	}

	void APIGetLeaderBoardChampionMeResult::Read(const Json&) {
		Fill(meRankingData, dataResponse);
	}

	void APIGetRewardResult::Read(const Json&) {
		Fill(listEventReward, dataJArray);
	}

	void APIGetRewardEventResult::Read(const Json&) {
		Fill(listEventId, dataJArray);
	}

	void APIGetEventInforResult::Read(const Json&) {
		Fill(modelEvent, dataResponse);
	}
}
