#pragma once

#include "engine/core/Action.h"
#include "engine/core/Routine.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

// Plays the game from a text file, for tests and for people without hands: --script FILE.
// It acts as a finger would: it can only touch what is visible, active and on top. The first line that can't be done
// ends the run with exit code 1, the line, and what was on the screen. PrintHelp lists the commands.
class ScriptPlayer {
public:
	using Words = std::vector<std::string>;
	using Command = std::function<Routine(Words words)>;

	// The game is started and ready for the first line. A file that can't be read ends the game.
	static void Start(const std::string& file);
	static bool IsPlaying();
	static void PrintHelp();

	// Commands that the engine can't know, such as opening a popup. The usage begins with the name and says which words must
	// and may follow: "drag NAME RIGHT UP [SECONDS]". Other ones are refused before the command runs.
	static void AddCommand(const std::string& usage, const std::string& help, Command command);
	// The word at that place; raises an Error when it is no number.
	static float Number(const Words& words, size_t index, float missing = 0);
	// One command as from a file, for commands that are made of others. Raises an Error when there is none of that name.
	static Routine Run(Words words);

	// The visible object of that name; "Grill[1]" is the second one, "UIBuyHeart/btnClose" narrows it down. Null when there is none.
	static class Node* Find(const std::string& name);
	// What can be seen below the node (or everywhere), with its texts, a line each.
	static std::string Describe(const class Node* top = nullptr);
};
