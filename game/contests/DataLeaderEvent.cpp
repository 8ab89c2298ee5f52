#include "game/contests/DataLeaderEvent.h"

#include "game/data/DataLoginUtils.h"
#include "game/social/SocialManager.h"

#include <limits>

namespace {
	enum Board { BEST_SCORE, TOTAL_SCORE, TEAM_SCORE, BOARDS };

	// What counts on that board.
	DataItemEvent GetPlace(int board, const ModelEventScoreMe& standing) {
		DataItemEvent place;
		switch (board) {
			case BEST_SCORE:
				place.rank = standing.rank_best;
				place.score = standing.best_score;
				break;
			case TOTAL_SCORE:
				place.rank = standing.rank_total;
				place.score = standing.total_score;
				break;
			case TEAM_SCORE:
				place.rank = standing.team_rank;
				place.score = standing.team_score;
				break;
		}
		return place;
	}
}

void DataLeaderEvent::GetDataItem(int indexType, int idRes, int page, APIEventManager::OnBoard onloaded, Action<> onFail) {
	switch (indexType) {
		case BEST_SCORE: APIEventManager::GetHighScoreGlobal(idRes, page, onloaded, onFail); break;
		case TOTAL_SCORE: APIEventManager::GetHighScoreTotalGlobal(idRes, page, onloaded, onFail); break;
		case TEAM_SCORE: APIEventManager::GetHighScoreTeam(idRes, page, onloaded, onFail); break;
	}
}

void DataLeaderEvent::GetRankMe(int indexType, int idRes, Action<const DataItemEvent&> onloaded, Action<> onFail) {
	if (indexType == TEAM_SCORE && !SocialManager::IsJoinTeam()) {
		onFail();
		return;
	}
	auto standing = APIEventManager::dicScoreMe.find(std::to_string(idRes));
	if (standing == APIEventManager::dicScoreMe.end() || indexType < 0 || indexType >= BOARDS) {
		return;
	}
	DataItemEvent me = GetPlace(indexType, standing->second);
	if (me.score > 0 && me.rank == 0) {
		return; // the server hasn't placed the first score yet
	}
	if (indexType == TEAM_SCORE) {
		me.fullname = SocialManager::GetMyTeamData()->name;
		me.team_id = SocialManager::GetMyTeamData()->id;
	} else {
		me.fullname = DataLoginUtils::GetSyncFullName();
	}
	onloaded(me);
}

void DataLeaderEvent::GetDataReward(int indexType, int idRes, Action<> onloaded, Action<> onFail, Action<const std::vector<ModelRewardEvent>&> onLoadedCallBack) {
	if (indexType >= 0 && indexType < BOARDS) {
		APIEventManager::GetRewardEvent(indexType, idRes, onloaded, onFail, onLoadedCallBack);
	}
}

PosSelected DataLeaderEvent::GetTabShowLeader() {
	PosSelected best;
	int bestRank = std::numeric_limits<int>::max();
	const std::vector<std::string> restaurants = APIEventManager::eventModel ? APIEventManager::eventModel->list_res : std::vector<std::string>();
	for (int board = BEST_SCORE; board < (SocialManager::IsJoinTeam() ? BOARDS : TEAM_SCORE); board++) {
		for (size_t i = 0; i < restaurants.size(); i++) {
			auto standing = APIEventManager::dicScoreMe.find(restaurants[i]);
			if (standing == APIEventManager::dicScoreMe.end()) {
				continue;
			}
			const DataItemEvent place = GetPlace(board, standing->second);
			if (place.score > 0 && place.rank > 0 && place.rank < bestRank) {
				best = {board, int(i)};
				bestRank = place.rank;
			}
		}
	}
	return best;
}
