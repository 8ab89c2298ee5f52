#pragma once

#include "engine/core/Action.h"

#include <string>

// How the game was started. Filled from the command line.
struct AppOptions {
	int width = 1920;
	int height = 1080;
	bool isHeadless = false; // no window and no sound device
	bool isFast = false;     // frames as quickly as the machine can; every clock follows them
	int framesPerSecond = 60; // of a fast game
	bool isHelp = false;
	bool isVersion = false;
	bool isVerbose = false;  // the console shows all of the log, not only what went wrong
	std::string data;        // where progress is kept; empty means the usual place
	std::string date;        // of the device's clock at the start
	std::string link;        // that opens the game
	std::string server;      // to play against, in place of the build's own
	std::string account;     // with which the player signs in to the social network
	std::string script;
	unsigned seed = 0;       // of all chance; 0 means a different one each time
};

// The running program: opens the screen, the sound and the store, steps the frames, and ends in good order.
// game/Main.cpp calls Run; the rest asks for the end or listens for pauses.
class App {
public:
	// Reads the command line. A wrong argument prints why and how it's done, and gives false.
	static bool ReadArguments(int count, char** arguments, AppOptions& options);
	static void PrintHelp();
	// Everything from the first frame to the last. Returns the program's exit code.
	static int Run(const AppOptions& options, const std::string& title, const std::string& firstScene);
	// Ends after this frame.
	static void Quit(int exitCode = 0);
	static const AppOptions& GetOptions();
	// The game's name and version, as the device lists them among its apps. The first lines of CMakeLists.txt set both.
	static std::string GetName();
	static std::string GetVersion(); // "1.0"
	// The game leaves the screen, or is back on it. Told by the system, and by what covers the whole game for a while.
	static void SetInBackground(bool isNow);
	// Lets templates name sprites and sounds.
	static void ConnectAssets();
	// Ends all that there is and leaves the engine as it was before the first frame. Run ends with it, and so does each group
	// of tests.
	static void Close();

private:
	static void Open(const std::string& title);
	static void ReadEvents();
	static void StepFrame();
};
