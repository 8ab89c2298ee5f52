#pragma once

#include "engine/storage/Json.h"
#include "engine/storage/Preferences.h"
#include "game/server/DataLoginUtils.h"

#include <string>
#include <vector>

// Scores of a contest that the server hasn't confirmed. They outlive a killed game and a logout, but only count for the player
// who has won them.
namespace WaitingScores {
	inline std::string GetOwnerKey(const std::string& key) { return key + "_player"; }

	template <class Score>
	std::vector<Score> Read(const std::string& key) {
		std::vector<Score> scores;
		const int owner = Preferences::GetInt(GetOwnerKey(key));
		if (owner == 0 || owner == DataLoginUtils::GetSyncUserId()) {
			Guard(key, [&] { scores = Json::Read<std::vector<Score>>(Preferences::GetString(key)).value_or(scores); });
		}
		return scores;
	}

	template <class Score>
	void Write(const std::string& key, const std::vector<Score>& scores) {
		Preferences::SetString(key, ToJson(scores));
		Preferences::SetInt(GetOwnerKey(key), DataLoginUtils::GetSyncUserId());
	}
}
