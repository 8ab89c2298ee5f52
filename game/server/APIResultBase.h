#pragma once

#include <string>

// What the game server answered. Results with more to say derive from it.
struct APIResultBase {
	virtual ~APIResultBase() = default;

	std::string status; // "0": it went well
	std::string msg;    // a text for the player, or its key
	std::string data;   // as JSON

	virtual bool IsSucessRequest() const { return status == "0"; }
};
