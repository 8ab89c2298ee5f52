#pragma once

#include <string>

// Runs a part of a test in a process of its own, as another start of the app: nothing is left there of earlier games in static variables. The
// part is a disabled test, and works in the folder that it is given.
//
//	TEST(KilledGame, DISABLED_Play) { ... OwnProcess::GetFolder() ... }
//	OwnProcess::Run("KilledGame.DISABLED_Play", folder);
namespace OwnProcess {
	// Gives its exit code. What it has printed stands in the folder's "log".
	int Run(const std::string& part, const std::string& folder);
	std::string GetFolder();
}
