#pragma once

#include <string>

// Tells the game server how a level ended: the command "user_winlose_game".
struct APIUserWinLoseGame {
	int rest_id = 0;
	std::string lvl; // "3_1_007"
	bool isWin = false;
};

// Sends commands to the game server.
class APIHandler {
public:
	static void SendPost(const APIUserWinLoseGame& request);
};
