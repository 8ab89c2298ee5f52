#include "engine/storage/Json.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/level/data/DataFile.h"
#include "tests/play/hands/Crowd.h"
#include "tests/support/Restaurants.h"

#include <algorithm>
#include <climits>
#include <cmath>
#include <cstdio>

// Shows which stages people win, by how quick their hands are: tools/hands starts it.

namespace {
	constexpr float PACES[] = {0.6f, 0.8f, 1, 1.2f}; // seconds a touch
	constexpr int TRIES = 4;        // at each of them
	constexpr int CLOSER_LOOK = 16; // where these leave it open

	struct Rules {
		Stage stage;
		bool hasKey = false;
		bool isHard = false; // players are warned
	};

	// Who should win a stage, and how often at least.
	struct Demand {
		float pace;
		int percent;
	};

	Demand GetDemand(const Rules& rules) {
		if (rules.stage.stage == 1 || rules.hasKey) {
			return {1.1f, 70};
		}
		if (rules.stage.stage == 2) {
			return {rules.stage.restaurant == 1 ? 0.95f : 0.9f, 50};
		}
		return {rules.isHard ? 0.7f : 0.8f, 40};
	}

	std::vector<Rules> ReadStages(int restaurant, const std::string& folder) {
		std::vector<Rules> stages;
		const DataFile file = Json::Read<DataFile>(Files::ReadText(folder + "/DataFile.json")).value();
		for (size_t level = 0; level < file.levels.size(); level++) {
			const auto& rows = file.levels[level].classes;
			for (size_t stage = 0; stage < rows.size(); stage++) {
				const Gameplay::GameplayDataRow& row = rows[stage].gameplay;
				stages.push_back({{int(level) + 1, int(stage) + 1, restaurant}, row.IsKey(), row.hardLvl > 0});
			}
		}
		return stages;
	}

	void AddTries(std::vector<Try>& tries, const Stage& stage, float pace, int count) {
		for (int number = 1; number <= count; number++) {
			tries.push_back({stage, pace, number});
		}
	}

	struct Wins {
		int count = 0;
		float reached = 0; // of the goal, on average
	};

	Wins CountWins(Crowd& crowd, size_t first, int tries) {
		Wins wins;
		for (size_t i = first; i < first + size_t(tries); i++) {
			const Outcome& outcome = crowd.Get(i);
			wins.count += outcome.isWon;
			wins.reached += outcome.reached / float(tries);
		}
		return wins;
	}

	// Prints a line a level. Returns the stages of which the table doesn't tell yet that enough people win them.
	std::vector<Rules> PrintTable(const std::vector<Rules>& stages) {
		std::printf("Restaurant %d: how many of %d tries are won, by seconds a touch\n%9s%-22s%-22s%s\nlevel", stages.front().stage.restaurant, TRIES, "",
			"first stage", "second", "third");
		for (int i = 0; i < 3; i++) {
			std::printf("   %4.1f %4.1f %4.1f %4.1f", PACES[0], PACES[1], PACES[2], PACES[3]);
		}
		std::vector<Try> tries;
		for (const Rules& rules : stages) {
			for (float pace : PACES) {
				AddTries(tries, rules.stage, pace, TRIES);
			}
		}
		Crowd crowd(tries);
		std::vector<Rules> doubtful;
		size_t next = 0;
		for (const Rules& rules : stages) {
			rules.stage.stage == 1 ? std::printf("\n%5d  ", rules.stage.level) : std::printf("  ");
			const Demand demand = GetDemand(rules);
			bool isEasy = false;
			for (float pace : PACES) {
				int wins = CountWins(crowd, next, TRIES).count;
				next += TRIES;
				isEasy |= pace >= demand.pace && wins * 100 >= demand.percent * TRIES;
				std::printf(" %4d", wins);
			}
			std::fflush(stdout);
			if (!isEasy) {
				doubtful.push_back(rules);
			}
		}
		std::puts("\n");
		return doubtful;
	}

	// Of those, at the pace that each is made for.
	void PrintTooHard(const std::vector<Rules>& stages) {
		if (stages.empty()) {
			std::puts("None is too hard.\n");
			return;
		}
		std::vector<Try> tries;
		for (const Rules& rules : stages) {
			AddTries(tries, rules.stage, GetDemand(rules).pace, CLOSER_LOOK);
		}
		Crowd crowd(tries);
		int found = 0;
		for (size_t i = 0; i < stages.size(); i++) {
			const Demand demand = GetDemand(stages[i]);
			const Wins wins = CountWins(crowd, i * CLOSER_LOOK, CLOSER_LOOK);
			const float share = float(demand.percent) / 100;
			const float chance = 2 * std::sqrt(share * (1 - share) * CLOSER_LOOK); // rarely are there fewer without a reason
			if (float(wins.count) < share * CLOSER_LOOK - chance) {
				std::printf("Too hard: level %d, stage %d. %.2f s a touch wins %d of %d tries, %d %% should. It reaches %.0f %% of the goal.\n", stages[i].stage.level,
					stages[i].stage.stage, demand.pace, wins.count, CLOSER_LOOK, demand.percent, wins.reached * 100);
				found++;
			}
		}
		std::printf(found > 0 ? "\n" : "None is too hard.\n\n");
	}

	// Without a key, players stand before a closed gate. Prints those that most of them won't get soon.
	bool CanGetKeys(std::vector<Rules> stages) {
		std::erase_if(stages, [](const Rules& rules) { return rules.stage.stage != 1 && !rules.hasKey; });
		for (int number = 1; number <= 3 && !stages.empty(); number++) {
			std::vector<Try> tries;
			for (const Rules& rules : stages) {
				tries.push_back({rules.stage, 1, number});
			}
			Crowd crowd(tries);
			std::vector<Rules> lost;
			for (size_t i = 0; i < stages.size(); i++) {
				if (!crowd.Get(i).isWon) {
					lost.push_back(stages[i]);
				}
			}
			stages = lost;
		}
		for (const Rules& rules : stages) {
			std::printf("A second a touch doesn't win restaurant %d, level %d, stage %d in three tries\n", rules.stage.restaurant, rules.stage.level, rules.stage.stage);
		}
		return stages.empty();
	}

	// "--keys", or a restaurant and the first and the last of its levels; what is missing means all.
	bool Run(const std::vector<std::string>& words) {
		const bool isAboutKeys = !words.empty() && words[0] == "--keys";
		auto read = [&](size_t place, int missing) { return words.size() > place ? ParseInt(words[place]).value_or(-1) : missing; };
		const int chosen = isAboutKeys ? 0 : read(0, 0);
		const int first = read(1, 1);
		const int last = read(2, words.size() > 1 ? first : INT_MAX);
		bool isGood = true;
		bool isFound = false;
		for (const auto& [restaurant, packed] : FindPackedRestaurants()) {
			std::vector<Rules> stages = ReadStages(restaurant, packed.folder);
			std::erase_if(stages, [&](const Rules& rules) { return rules.stage.level < first || rules.stage.level > last; });
			if (stages.empty() || (chosen != 0 && restaurant != chosen)) {
				continue;
			}
			isFound = true;
			if (isAboutKeys) {
				isGood = CanGetKeys(stages) && isGood;
			} else {
				PrintTooHard(PrintTable(stages));
			}
		}
		return isFound ? isGood : throw Error("there are no such levels");
	}
}

int main(int count, char** arguments) {
	try {
		return Run({arguments + 1, arguments + count}) ? 0 : 1;
	} catch (const std::exception& error) {
		std::fprintf(stderr, "%s\n", error.what());
		return 1;
	}
}
