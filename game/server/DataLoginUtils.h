#pragma once

#include <string>

// Who the player is for the game server, and how far the cloud save has come. Kept on this device only.
class DataLoginUtils {
public:
	// The server's time when it last took the progress; empty before.
	static std::string GetSyncLastTime();
	static void SetSyncLastTime(const std::string& time);
};
