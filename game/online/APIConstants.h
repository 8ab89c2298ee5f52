#pragma once

#include "engine/core/OfRun.h"

#include <string>
#include <vector>

// Where the game server is, and how patient the game is with it. All times are seconds.
class APIConstants {
public:
	// "https://game.example/apix" and "https://game.example/socket.io/". Empty: the game plays without a server.
	static inline OfRun<std::string> API_URL_CONFIG;
	static inline OfRun<std::string> API_SOCKET_URL;
	static bool HasServer() { return !API_URL_CONFIG.empty(); }
	// For each call.
	static inline OfRun<int> DEFAULT_TIME_OUT{20};
	// From one look at the cloud save to the next.
	static inline OfRun<int> DEFAULT_TIME_SCHEDULE{3};
	// Before the first, second... retry of a login or push. The last one repeats.
	static inline OfRun<std::vector<float>> DEFAULT_TIME_RETRY{{5, 20, 40, 60}};
	// Before the next retry, after so many.
	static float GetTimeRetry(int times);

	// Takes the build's addresses, and what the server's configuration has in their place.
	static void InitAPIServerCfg();
	// Whether the player's tokens may go there: nobody on the way can read them.
	static bool IsSafeAddress(const std::string& url);
};
