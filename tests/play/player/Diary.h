#pragma once

#include "engine/storage/Json.h"

#include <map>
#include <string>

// What LongPlayer remembers from day to day, and tells in its table: each level that was won, what was new, and how it was in each
// restaurant.
class Diary {
public:
	// How it was in one restaurant.
	struct Chapter {
		int days = 0, lastDay = 0;
		int wins = 0, losses = 0;
		int earned = 0, spent = 0; // coins
		int gemsEarned = 0, gemsSpent = 0;
		int popups = 0;  // that came by themselves on the map, but for those that are welcome
		double dull = 0; // the longest time of play without a dish, guest, lesson, button or popup never seen before, in minutes
		RECORD(days, lastDay, wins, losses, earned, spent, gemsEarned, gemsSpent, popups, dull)
	};

	// What the player has. The first line never becomes less.
	struct Progress {
		int restaurants = 0, levels = 0, stars = 0, keys = 0, upgrades = 0;
		int coins = 0, gems = 0;
		int day = 0; // whose evening it is
		std::map<int, int> purses; // of each restaurant
		std::map<int, Chapter> chapters;
		std::map<std::string, int> known; // the day on which it was seen first
		double sinceNews = 0;             // minutes of play
		RECORD(restaurants, levels, stars, keys, upgrades, coins, gems, day, purses, chapters, known, sinceNews)

		static Progress Read();
		// Empty when nothing is gone.
		std::string FindLoss(const Progress& before) const;
	};

	struct Played {
		int restaurant = 0, level = 0, stage = 0;
		bool operator==(const Played&) const = default;
	};

	explicit Diary(int day) : day(day) {}

	// Yesterday's evening is there from Open on.
	const Progress& GetProgress() const { return progress; }
	void Open(const std::string& file);
	void Close(const std::string& file);

	// What the player has now. All that differs was earned or spent since the last time.
	void Book(Progress now);
	void CountLevel(bool isWon);
	void CountPopup() { GetChapter().popups++; }
	// A frame of play.
	void CountTime();
	// Something that may be new.
	void Meet(const std::string& thing);
	void MeetGuests();
	void MeetMapButtons();

	void PrintLevel(const Played& won, int tries, const std::string& popups);
	// What was counted of all that was done.
	static void PrintEvening();
	void PrintLife() const;

private:
	Chapter& GetChapter();

	const int day;
	Progress progress;
};
