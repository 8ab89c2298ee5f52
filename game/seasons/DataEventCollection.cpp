#include "game/seasons/DataEventCollection.h"

#include "game/data/DataModel.h"

#include <algorithm>

REGISTER_STORE(DataEventCollection, Progress)

using EventCL::ScoreEventData;
using EventCL::ScoreEventDataModel;

// Adds it when it is missing.
static ScoreEventDataModel& FindTask(ScoreEventData& book, int taskId) {
	auto found = std::ranges::find(book.data, taskId, &ScoreEventDataModel::id);
	return found == book.data.end() ? book.data.emplace_back(ScoreEventDataModel{.id = taskId}) : *found;
}

ScoreEventData DataEventCollection::GetModelData(int eventId) {
	const ScoreEventData* book = FindRecord(eventId);
	return book ? *book : ScoreEventData{.eventId = eventId};
}

ScoreEventDataModel DataEventCollection::GetScoreEventDataModel(int eventId, int taskId) {
	ScoreEventData book = GetModelData(eventId);
	auto found = std::ranges::find(book.data, taskId, &ScoreEventDataModel::id);
	return found == book.data.end() ? ScoreEventDataModel() : *found;
}

void DataEventCollection::AddScore(int eventId, int taskId, int score) {
	ScoreEventData book = GetModelData(eventId);
	FindTask(book, taskId).score += score;
	SaveModelData(book);
}

void DataEventCollection::SetClaim(int eventId, int taskId) {
	ScoreEventData book = GetModelData(eventId);
	FindTask(book, taskId).isClaim = 1;
	SaveModelData(book);
}
