#pragma once

#include "engine/core/OfRun.h"

#include <vector>

// The restaurants that the player downloads on the map: one after the other, in an order that he can change.
class RestaurantQueue {
public:
	static inline OfRun<std::vector<int>> ListIDDownloadMapRestaurant; // under way; the first one is in progress
	static inline OfRun<std::vector<int>> listDownloadQueueRest;       // waiting, in this order
	static inline OfRun<int> currentRestIdDownloading{-1};            // the latest; -1: none. Nobody reads it yet

	// At the end, or at the head, unless it waits already.
	static void AddToListQueueDownload(int rest_id);
	static void AddFirstQueueDownload(int rest_id);
	static void RemoveFromListQueueDownload(int rest_id);
	static bool IsQueueDownload(int restId);
	// It waits there until another one has arrived. Without a running download the queue has stopped, as after a broken line.
	static bool IsWaitingForAnother(int restId) { return IsQueueDownload(restId) && GetCurrentIndex() != -1; }

	static void AddRestaurantToList(int idRes);
	static bool CheckHasDownloadCurrentRes(int idRes);
	// The restaurant in progress; -1: none.
	static int GetCurrentIndex();
	static void RemoveRestaurantFromList(int idRes);

	static void SetCurrentRestDownloading(int restId) { currentRestIdDownloading = restId; }
	static void ResetCurrentRestDownloading() { currentRestIdDownloading = -1; }

	// --- nothing calls these yet ---
	// Empties the queue of those that wait.
	static void ClearListQueueDownload();
	// Takes out the restaurant in progress, or all that are under way.
	static void RemoveCurrentIndex();
	static void ClearListRestaurantDownload();
};
