#pragma once

#include "server/GameServer.h"

#include <functional>
#include <memory>

namespace Server {
	// Brings the network to a GameServer: requests, files and live connections at one port. Only this machine can reach it.
	// Everything happens on the thread that calls Run, one thing after the other.
	class WebServer {
	public:
		// Port 0 takes a free one. Raises an Error, in words for whoever starts the server, when the port can't be had.
		WebServer(GameServer& game, int port);
		~WebServer();

		// The system counts each connection as an open file, and usually allows a thousand. This asks for as many as there can be.
		static void AllowManyConnections();

		int GetPort() const;
		// Serves games until Stop, which any thread may call.
		void Run();
		void Stop();
		// Stops, too, when the system or Ctrl+C asks the program to end.
		void StopOnSignals();
		// Calls the function on the server's thread and waits for it.
		void Do(const std::function<void()>& function);

		// Answers requests: the game server, unless a test puts itself before it.
		std::function<WebAnswer(const WebRequest&)> answer;

	private:
		struct Network;
		std::unique_ptr<Network> network;
	};
}
