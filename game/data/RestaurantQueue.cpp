#include "game/data/RestaurantQueue.h"

#include "engine/core/Log.h"

#include <algorithm>

static bool Contains(const std::vector<int>& list, int id) {
	return std::find(list.begin(), list.end(), id) != list.end();
}

void RestaurantQueue::AddToListQueueDownload(int rest_id) {
	if (!IsQueueDownload(rest_id)) {
		listDownloadQueueRest.push_back(rest_id);
	}
}

void RestaurantQueue::AddFirstQueueDownload(int rest_id) {
	if (!IsQueueDownload(rest_id)) {
		listDownloadQueueRest.insert(listDownloadQueueRest.begin(), rest_id);
	}
}

void RestaurantQueue::RemoveFromListQueueDownload(int rest_id) {
	Log::Info("RemoveFromListQueueDownload " + std::to_string(rest_id));
	std::erase(listDownloadQueueRest, rest_id);
}

bool RestaurantQueue::IsQueueDownload(int restId) {
	return Contains(listDownloadQueueRest, restId);
}

void RestaurantQueue::AddRestaurantToList(int idRes) {
	if (!CheckHasDownloadCurrentRes(idRes)) {
		ListIDDownloadMapRestaurant.push_back(idRes);
	}
}

bool RestaurantQueue::CheckHasDownloadCurrentRes(int idRes) {
	return Contains(ListIDDownloadMapRestaurant, idRes);
}

int RestaurantQueue::GetCurrentIndex() {
	return ListIDDownloadMapRestaurant.empty() ? -1 : ListIDDownloadMapRestaurant.front();
}

void RestaurantQueue::RemoveRestaurantFromList(int idRes) {
	std::erase(ListIDDownloadMapRestaurant, idRes);
}

// --- nothing calls these yet ---

void RestaurantQueue::ClearListQueueDownload() {
	listDownloadQueueRest.clear();
}

void RestaurantQueue::RemoveCurrentIndex() {
	if (!ListIDDownloadMapRestaurant.empty()) {
		ListIDDownloadMapRestaurant.erase(ListIDDownloadMapRestaurant.begin());
	}
}

void RestaurantQueue::ClearListRestaurantDownload() {
	ListIDDownloadMapRestaurant.clear();
}
