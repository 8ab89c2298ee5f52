#pragma once

#include "engine/core/Routine.h"
#include "engine/core/ValueType.h"

#include <functional>
#include <set>
#include <string>
#include <vector>

// Looks behind every button of the map, and behind those that it finds there, as long as the server has a part in it. In a game on another
// line it can visit the same again. There it must come to the same, and see all the time that something is coming. It knows no window by its
// name, so a new one needs no line here.
class CuriousPlayer {
public:
	using Lines = std::vector<std::string>;

	struct View {
		Lines way;     // the buttons that lead there from the map
		Lines picture; // what can be seen, read and touched once all answers are there, sorted
		RECORD(way, picture)
	};

	// Whether the server was asked for something since the last call.
	explicit CuriousPlayer(std::function<bool()> wasAsked) : wasAsked(std::move(wasAsked)) {}

	// Waits for all answers, and leaves nothing above the map.
	Routine CloseAll();

	// The first one is the map.
	Routine FindViews(bool staysOnMap);
	std::vector<View> views;

	Routine Compare(std::vector<View> known);
	// What a player would complain about.
	Lines faults;

	// The phone has just come out of a tunnel when something is opened, so the game asks much of what the start has asked. On a slow line the
	// answers come while the player is busy there.
	bool isLate = false;

private:
	Routine Follow(Lines way);
	Routine WaitForAnswers(double calm);
	void AddWays(const Lines& way);
	void Judge(const Lines& now);
	void Complain(const std::string& fault, const Lines& lines);

	const std::function<bool()> wasAsked;
	std::vector<Lines> ways;     // to be tried, the next one last
	std::set<std::string> tried; // buttons
	bool isThere = false;        // the last way still leads somewhere
	const View* wanted = nullptr;
	Lines before; // what was there at the last tap
};
