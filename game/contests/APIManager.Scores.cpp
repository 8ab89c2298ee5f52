#include "engine/storage/Preferences.h"
#include "game/contests/APIManager.h"
#include "game/contests/CompetitionCommands.h"
#include "game/contests/WaitingScores.h"
#include "game/foundation/Logger.h"
#include "game/level/GameplayManager.h"
#include "game/server/APIHandler.h"

namespace EventQM {
	static int GetLevelScore(EventCountType kind) {
		const ScoreDetail& score = APIManager::scoreDetail;
		switch (kind) {
			case EventCountType::Like: return score.numLike;
			case EventCountType::Dish: return score.numDish;
			case EventCountType::Coin: return score.numCoin;
			case EventCountType::ComboMax: return score.numComboMax;
			case EventCountType::Customer: return score.numCus;
			case EventCountType::Drink: return score.numDrink;
			case EventCountType::Star: return score.numStar;
			case EventCountType::Tip: return score.numTip;
			case EventCountType::Combo: return score.numCombo;
			case EventCountType::LevelNoBurn: return score.numLvNoBurn;
			case EventCountType::LevelNoTrash: return score.numLvNoTrash;
			case EventCountType::LevelNoCusLeave: return score.numLvNoCusLeave;
		}
		return 0;
	}

	void APIManager::SendScore() {
		std::vector<ModelScore> scores;
		for (const ModelEvent& event : eventModel.value_or(std::vector<ModelEvent>())) {
			const int score = GetLevelScore(event.count_by);
			if (GetRestPlayByEventId(event.id) == Gameplay::GameplayManager::CurrentRestaurant && score > 0 && GetTimeRemainingEvent(event.id) > 0) {
				scores.push_back({event.id, score});
			}
		}
		if (scores.empty()) {
			return;
		}
		CacheScoreFail(scores); // a game that is killed before the answer sends them the next time
		Send(scores);
	}

	// --- those that the server hasn't confirmed ---

	static constexpr const char* UNSENT_SCORES = "qm_score_fail";

	static void WriteUnsentScores(const std::vector<ModelScore>& scores) {
		if (scores.empty()) {
			APIManager::RemoveCacheScore();
		} else {
			WaitingScores::Write(UNSENT_SCORES, scores);
		}
	}

	void APIManager::CacheScoreFail(const std::vector<ModelScore>& scores) {
		std::vector<ModelScore> unsent = WaitingScores::Read<ModelScore>(UNSENT_SCORES);
		for (const ModelScore& score : scores) {
			auto same = std::ranges::find(unsent, score.event_id, &ModelScore::event_id);
			if (same == unsent.end()) {
				unsent.push_back(score);
			} else {
				same->score += score.score;
			}
		}
		WriteUnsentScores(unsent);
	}

	static void TakeOff(std::vector<ModelScore>& scores, const std::vector<ModelScore>& others) {
		for (const ModelScore& other : others) {
			auto same = std::ranges::find(scores, other.event_id, &ModelScore::event_id);
			if (same != scores.end()) {
				same->score -= other.score;
			}
		}
		std::erase_if(scores, [](const ModelScore& score) { return score.score <= 0; });
	}

	// Each alive as long as somebody waits for the answer.
	static std::vector<std::weak_ptr<const std::vector<ModelScore>>> scoresOnTheirWay;

	void APIManager::Send(const std::vector<ModelScore>& scores, Action<> onFinish) {
		auto sent = std::make_shared<const std::vector<ModelScore>>(scores);
		std::erase_if(scoresOnTheirWay, [](const auto& others) { return others.expired(); });
		scoresOnTheirWay.push_back(sent);
		APIHandler::SendPost(APIAddMulti(scores), [sent, onFinish](std::shared_ptr<APIResultBase>) {
			auto unsent = WaitingScores::Read<ModelScore>(UNSENT_SCORES);
			TakeOff(unsent, *sent);
			WriteUnsentScores(unsent);
			Logger::Instance()->Debug<APIManager>("send score event qm done ");
			RefreshStandings();
			onFinish();
		});
	}

	void APIManager::RetrySendScore(Action<> onFinish) {
		auto scores = WaitingScores::Read<ModelScore>(UNSENT_SCORES);
		for (const auto& others : scoresOnTheirWay) {
			if (auto sent = others.lock()) {
				TakeOff(scores, *sent);
			}
		}
		if (scores.empty()) {
			return;
		}
		std::erase_if(scores, [](const ModelScore& score) { return GetTimeRemainingEvent(score.event_id) <= 0; });
		if (scores.empty()) {
			onFinish();
		} else {
			Send(scores, onFinish);
		}
	}

	void APIManager::RemoveCacheScore() {
		Preferences::DeleteKey(UNSENT_SCORES);
	}
}
