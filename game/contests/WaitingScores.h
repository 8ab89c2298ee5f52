#pragma once

#include "engine/storage/Json.h"
#include "engine/storage/Preferences.h"

#include <string>
#include <vector>

// Scores of a contest that the server hasn't confirmed. They outlive a killed game and a logout, but only count for the player
// who has won them: those of others wait until they come back.
namespace WaitingScores {
	// This player's, as JSON.
	std::string ReadText(const std::string& key);
	void WriteText(const std::string& key, const std::string& scores);

	template <class Score>
	std::vector<Score> Read(const std::string& key) {
		std::vector<Score> scores;
		Guard(key, [&] { scores = Json::Read<std::vector<Score>>(ReadText(key)).value_or(scores); });
		return scores;
	}

	template <class Score>
	void Write(const std::string& key, const std::vector<Score>& scores) {
		WriteText(key, ToJson(scores));
	}
}
