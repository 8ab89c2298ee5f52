#include "game/data/GameRewards.h"

#include "engine/storage/Json.h"

#include <algorithm>

static auto FindType(std::vector<GameRewardItem>& list, REWARD_TYPE type) {
	return std::find_if(list.begin(), list.end(), [type](const GameRewardItem& line) { return line.type == type; });
}

std::vector<GameRewardItem>& GameRewards::AdToListReward(std::vector<GameRewardItem>& list, const GameRewardItem& line) {
	auto same = FindType(list, line.type);
	if (same == list.end()) {
		list.push_back(line);
	} else {
		same->quantity += line.quantity;
	}
	return list;
}

std::vector<GameRewardItem> ParseListReward(const std::string& json) {
	std::vector<GameRewardItem> rewards;
	Guard("a gift's text", [&] { rewards = Json::Read<std::vector<GameRewardItem>>(json).value_or(rewards); });
	return rewards;
}

// --- nothing calls these yet ---

std::vector<GameRewardItem>& GameRewards::TotalGameReward(std::vector<GameRewardItem>& first, std::vector<GameRewardItem>& second) {
	for (GameRewardItem& line : first) {
		auto same = FindType(second, line.type);
		if (same != second.end()) {
			line.quantity += same->quantity;
			second.erase(same);
		}
	}
	first.insert(first.end(), second.begin(), second.end());
	return first;
}
