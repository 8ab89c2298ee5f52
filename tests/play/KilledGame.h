#pragma once

#include <string>

// The whole game in a process of its own, which doesn't end by itself but is killed: by the script's last line "die", or by
// Kill, from wherever the right moment is known.
namespace KilledGame {
	// Returns once it is dead. Fails the test when it has ended in another way.
	void Play(const std::string& data, const std::string& script, const std::string& server = "");
	// The game that plays with that data.
	void Kill(const std::string& data);
}
