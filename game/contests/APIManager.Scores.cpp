#include "engine/storage/Json.h"
#include "engine/storage/Preferences.h"
#include "game/contests/APIManager.h"
#include "game/contests/CompetitionCommands.h"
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
		auto finish = [](std::shared_ptr<APIResultBase>) {
			Logger::Instance()->Debug<APIManager>("add score event qm done ");
			RefreshStandings();
		};
		APIHandler::SendPost(APIAddMulti(scores), finish, APIHandler::Failed([scores] { CacheScoreFail(scores); }));
	}

	// --- those that didn't arrive ---

	static constexpr const char* UNSENT_SCORES = "qm_score_fail";

	static std::vector<ModelScore> ReadUnsentScores() {
		std::vector<ModelScore> scores;
		Guard(UNSENT_SCORES, [&scores] { scores = Json::Read<std::vector<ModelScore>>(Preferences::GetString(UNSENT_SCORES)).value_or(scores); });
		return scores;
	}

	static void WriteUnsentScores(const std::vector<ModelScore>& scores) {
		if (scores.empty()) {
			APIManager::RemoveCacheScore();
		} else {
			Preferences::SetString(UNSENT_SCORES, ToJson(scores));
		}
	}

	void APIManager::CacheScoreFail(const std::vector<ModelScore>& scores) {
		std::vector<ModelScore> unsent = ReadUnsentScores();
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

	// Others may have failed while these were on their way: they stay.
	static void TakeOffSent(const std::vector<ModelScore>& sent) {
		std::vector<ModelScore> unsent = ReadUnsentScores();
		for (const ModelScore& score : sent) {
			auto same = std::ranges::find(unsent, score.event_id, &ModelScore::event_id);
			if (same != unsent.end()) {
				same->score -= score.score;
			}
		}
		std::erase_if(unsent, [](const ModelScore& score) { return score.score <= 0; });
		WriteUnsentScores(unsent);
	}

	// Alive as long as somebody waits for the answer.
	static std::weak_ptr<const std::vector<ModelScore>> scoresOnTheirWay;

	void APIManager::RetrySendScore(Action<> onFinish) {
		std::vector<ModelScore> scores = ReadUnsentScores();
		if (scores.empty() || !scoresOnTheirWay.expired()) {
			return;
		}
		std::erase_if(scores, [](const ModelScore& score) { return GetTimeRemainingEvent(score.event_id) <= 0; });
		if (scores.empty()) {
			onFinish();
			return;
		}
		auto sent = std::make_shared<const std::vector<ModelScore>>(scores);
		scoresOnTheirWay = sent;
		APIHandler::SendPost(APIAddMulti(scores), [sent, onFinish](std::shared_ptr<APIResultBase>) {
			TakeOffSent(*sent);
			Logger::Instance()->Debug<APIManager>("retry send score event qm done ");
			RefreshStandings();
			onFinish();
		});
	}

	void APIManager::RemoveCacheScore() {
		Preferences::DeleteKey(UNSENT_SCORES);
	}
}
