#pragma once

#include "engine/core/Members.h"

#include <string>

struct FBAppRequestUserData {
	std::string id; // in the social network
	std::string name;
	RECORD(id, name)
};

// What the game wrote into a request.
struct FBAppRequestInfo {
	std::string type; // "ask_lives" or "send_lives"
	int userId = 0;   // the sender's, on the game server
	RECORD(type, userId)
};

// A request from a friend in the social network: for hearts, or with one.
struct FBAppRequestData {
	std::string created_time;
	std::string message;
	std::string id; // by which it is taken away once it was answered
	std::string data; // FBAppRequestInfo as JSON
	FBAppRequestUserData to;
	FBAppRequestUserData from;
	RECORD(created_time, message, id, data, to, from)

	// Empty when there is none, or nobody can read it.
	FBAppRequestInfo TryParseRequestInfo() const;
};
