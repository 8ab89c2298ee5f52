#include "game/contests/DataLeaderEvent.h"

#include "game/data/DataLoginUtils.h"
#include "game/social/SocialManager.h"

#include <limits>

// What counts on that board.
static DataItemEvent GetPlace(int board, const ModelEventScoreMe& standing) {
	switch (board) {
		case PosSelected::BEST_SCORE: return {.rank = standing.rank_best, .score = standing.best_score};
		case PosSelected::TOTAL_SCORE: return {.rank = standing.rank_total, .score = standing.total_score};
		case PosSelected::TEAM_SCORE: return {.rank = standing.team_rank, .score = standing.team_score};
		default: return {};
	}
}

void DataLeaderEvent::GetDataItem(int indexType, int idRes, int page, APIEventManager::OnBoard onloaded, Action<> onFail) {
	switch (indexType) {
		case PosSelected::BEST_SCORE: APIEventManager::GetHighScoreGlobal(idRes, page, onloaded, onFail); break;
		case PosSelected::TOTAL_SCORE: APIEventManager::GetHighScoreTotalGlobal(idRes, page, onloaded, onFail); break;
		case PosSelected::TEAM_SCORE: APIEventManager::GetHighScoreTeam(idRes, page, onloaded, onFail); break;
	}
}

void DataLeaderEvent::GetRankMe(int indexType, int idRes, Action<const DataItemEvent&> onloaded, Action<> onFail) {
	if (indexType == PosSelected::TEAM_SCORE && !SocialManager::IsJoinTeam()) {
		onFail();
		return;
	}
	auto standing = APIEventManager::dicScoreMe.find(std::to_string(idRes));
	if (standing == APIEventManager::dicScoreMe.end() || indexType < 0 || indexType >= PosSelected::BOARDS) {
		return;
	}
	DataItemEvent me = GetPlace(indexType, standing->second);
	if (me.score > 0 && me.rank == 0) {
		return; // the server hasn't placed the first score yet
	}
	if (indexType == PosSelected::TEAM_SCORE) {
		me.fullname = SocialManager::GetMyTeamData()->name;
		me.team_id = SocialManager::GetMyTeamId();
	} else {
		me.fullname = DataLoginUtils::GetSyncFullName();
	}
	onloaded(me);
}

void DataLeaderEvent::GetDataReward(int indexType, int idRes, Action<> onloaded, Action<> onFail, Action<const std::vector<ModelRewardEvent>&> onLoadedCallBack) {
	if (indexType >= 0 && indexType < PosSelected::BOARDS) {
		APIEventManager::GetRewardEvent(indexType, idRes, onloaded, onFail, onLoadedCallBack);
	}
}

PosSelected DataLeaderEvent::GetTabShowLeader() {
	PosSelected best;
	int bestRank = std::numeric_limits<int>::max();
	const std::vector<std::string> restaurants = APIEventManager::eventModel ? APIEventManager::eventModel->list_res : std::vector<std::string>();
	for (int board = PosSelected::BEST_SCORE; board < (SocialManager::IsJoinTeam() ? PosSelected::BOARDS : PosSelected::TEAM_SCORE); board++) {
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
