#pragma once

#include "game/contests/APIEventManager.h"

// A board of the weekly event: which of the three, and in which of its restaurants.
struct PosSelected {
	enum Board { BEST_SCORE, TOTAL_SCORE, TEAM_SCORE, BOARDS };

	int indexColum = BEST_SCORE; // a Board
	int indexRow = 0;            // the restaurant's place in the event's list

	bool operator==(const PosSelected&) const = default;
	auto operator<=>(const PosSelected&) const = default; // keys of a map
};

// What is loaded of a board.
struct DataPageEvent {
	int page = 0; // the last one that is loaded
	std::vector<DataItemEvent> listData; // of all pages
};

// Asks for the weekly event's boards. indexType is a PosSelected::Board; any other number does nothing.
class DataLeaderEvent {
public:
	static void GetDataItem(int indexType, int idRes, int page, APIEventManager::OnBoard onloaded, Action<> onFail = {});
	// The player's own row, at once. onFail: the player has no team. Nothing is called where the player has no rank.
	static void GetRankMe(int indexType, int idRes, Action<const DataItemEvent&> onloaded, Action<> onFail = {});
	static void GetDataReward(int indexType, int idRes, Action<> onloaded = {}, Action<> onFail = {},
		Action<const std::vector<ModelRewardEvent>&> onLoadedCallBack = {});
	// The board on which the player stands best.
	static PosSelected GetTabShowLeader();
};
