#pragma once

#include "game/data/GameRewardItem.h"

#include <vector>

// All that the player gets at once: granted, and shown, in this order.
struct GameRewards {
	std::vector<GameRewardItem> config;
	RECORD(config)

	bool HasReward() const { return !config.empty(); }

	// Adds to the first line of the same kind, or appends the line.
	static std::vector<GameRewardItem>& AdToListReward(std::vector<GameRewardItem>& list, const GameRewardItem& line);

	// --- nothing calls these yet ---
	// Merges the second list into the first: each line takes in at most one of the same kind, the others are appended.
	// Lines that were taken in are gone from the second list afterwards.
	static std::vector<GameRewardItem>& TotalGameReward(std::vector<GameRewardItem>& first, std::vector<GameRewardItem>& second);
};

// The gifts that the server writes as a JSON text: [{"type":1,"quantity":5}]. None when it can't be read.
std::vector<GameRewardItem> ParseListReward(const std::string& json);
