#pragma once

#include "engine/core/Action.h"
#include "engine/core/Routine.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

// Plays the game from a text file, for tests: --script FILE.
// It acts as a finger would: it can only touch what is visible, active and on top. The first line that can't be done
// ends the run with exit code 1, and prints the line and what was on the screen. PrintHelp lists the commands.
class ScriptPlayer {
public:
	using Words = std::vector<std::string>;
	using Command = std::function<Routine(Words words)>;

	// Begins with the first line. Called when the game is ready. A file that can't be read ends the game.
	static void Start(const std::string& file);
	static bool IsPlaying();
	static void PrintHelp();

	// Adds a command of the game, such as opening a popup. The usage begins with its name and says which words must and may
	// follow: "drag NAME RIGHT UP [SECONDS]". A line with other words is refused before the command runs.
	static void AddCommand(const std::string& usage, const std::string& help, Command command);
	// The number at that place of the line, or the default when the line is shorter. Raises an Error when it is no number.
	static float Number(const Words& words, size_t index, float missing = 0);
	// Runs one line, for commands that are made of others. Raises an Error when there is no such command.
	static Routine Run(Words words);
	// The same for lines as they stand in a script: co_await ScriptPlayer::Do("tap btnClose");
	static Routine Do(std::string lines);

	// The visible object of that name; "Grill[1]" is the second one, "UIBuyHeart/btnClose" narrows it down. Null when there is none.
	static class Node* Find(const std::string& name);
	// What can be seen below the node (or everywhere), with its texts, a line each.
	static std::string Describe(const class Node* top = nullptr);
};
