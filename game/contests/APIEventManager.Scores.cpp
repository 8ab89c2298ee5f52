#include "engine/storage/Preferences.h"
#include "game/contests/APIEventManager.h"
#include "game/contests/APIScheduleBehavior.h"
#include "game/contests/WeeklyEventCommands.h"
#include "game/server/APIHandler.h"

// --- on their way ---

static constexpr const char* SESSIONS = "ev_count_ses";
static constexpr const char* WAITING_SCORES = "ev_not_send_fix";

static std::vector<ModelScoreEvent> ReadWaitingScores() {
	std::vector<ModelScoreEvent> scores;
	Guard(WAITING_SCORES, [&scores] { scores = Json::Read<std::vector<ModelScoreEvent>>(Preferences::GetString(WAITING_SCORES)).value_or(scores); });
	return scores;
}

void APIEventManager::CountSession() {
	Preferences::SetInt(SESSIONS, Preferences::GetInt(SESSIONS, 1) + 1);
}

void APIEventManager::ResetSession() {
	Preferences::SetInt(SESSIONS, 0);
}

void APIEventManager::HighScoreSend(ModelScoreEvent model) {
	CountSession();
	model.id_session = Preferences::GetInt(SESSIONS);
	model.event_id = eventModel ? eventModel->id : 0;
	auto keep = [model] {
		std::vector<ModelScoreEvent> scores = ReadWaitingScores();
		scores.push_back(model);
		Preferences::SetString(WAITING_SCORES, ToJson(scores));
		APIScheduleBehavior::SendLater();
	};
	// A refusal is final.
	APIHandler::SendPost(APIHighScoreEventAdd(model.rest_id, model.event_id, model.score), {}, APIHandler::Failed(keep));
}

static bool IsSameRun(const ModelScoreEvent& first, const ModelScoreEvent& second) {
	return first.rest_id == second.rest_id && first.event_id == second.event_id && first.id_session == second.id_session;
}

void APIEventManager::HighScoreSendMulti(const std::string& scores) {
	auto takeOff = [](std::shared_ptr<APIResultBase> answer) {
		auto result = APIResultBase::Accepted<APIHighScoreEventMultiAddResult>(answer);
		if (!result || result->listUpdated.empty()) {
			return;
		}
		std::vector<ModelScoreEvent> waiting = ReadWaitingScores();
		std::erase_if(waiting, [&result](const ModelScoreEvent& score) {
			return std::ranges::any_of(result->listUpdated, [&score](const ModelScoreEvent& taken) { return IsSameRun(score, taken); });
		});
		Preferences::SetString(WAITING_SCORES, ToJson(waiting));
	};
	APIHandler::SendPost(APIHighScoreEventMultiAdd(scores), takeOff, APIHandler::Failed(&APIScheduleBehavior::SendLater));
}

// --- the best ones ---

static std::map<int, int> bestScores; // by restaurant, since the start

int APIEventManager::GetLocalCacheBestScore(int restId) {
	auto best = bestScores.find(restId);
	return best == bestScores.end() ? 0 : best->second;
}

void APIEventManager::CacheLocalBestScore(int restId, int score) {
	bestScores[restId] = std::max(GetLocalCacheBestScore(restId), score);
}

int APIEventManager::GetBestScore(int restId) {
	auto standing = dicScoreMe.find(std::to_string(restId));
	return std::max(GetLocalCacheBestScore(restId), standing == dicScoreMe.end() ? 0 : standing->second.best_score);
}

void APIEventManager::ForgetPlayer() {
	bestScores.clear();
	dicScoreMe.clear();
	endedEvent = 0;
}

// --- once more ---

REGISTER(APIScheduleBehavior)

void APIScheduleBehavior::OnStart() {
	if (IsRegistered()) {
		StartScheduleHighScoreEventSend();
	}
}

void APIScheduleBehavior::SendLater() {
	if (IsInstanced()) {
		Instance()->StartScheduleHighScoreEventSend();
	}
}

void APIScheduleBehavior::StartScheduleHighScoreEventSend() {
	retry.Stop();
	retry = StartRoutine(RetryLater());
}

Routine APIScheduleBehavior::RetryLater() {
	co_await RealSeconds(10);
	HighScoreEventRetrySend();
}

void APIScheduleBehavior::HighScoreEventRetrySend() {
	constexpr size_t MOST = 20;
	std::vector<ModelScoreEvent> scores = ReadWaitingScores();
	if (scores.size() > MOST) {
		scores.erase(scores.begin(), scores.end() - MOST); // the oldest wait for the next time
	}
	if (!scores.empty()) {
		APIEventManager::HighScoreSendMulti(ToJson(scores));
	}
}
