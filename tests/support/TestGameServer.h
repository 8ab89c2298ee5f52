#pragma once

#include "server/WebServer.h"
#include "tests/support/TestFolder.h"

#include <map>
#include <optional>
#include <string>
#include <thread>

// What a TestGameServer does with a command instead of the usual.
struct TestOrder {
	std::function<void(Server::WebAnswer&)> change;
	bool isCarriedOut = false; // the command is done all the same; only its answer suffers

	static TestOrder Status(int status); // 401, 503
	static TestOrder Refuse(const Json& data = "", const std::string& message = "");
	static TestOrder Say(const std::string& body); // garbage, or a hotel's login page
	static TestOrder Silence();
	// Done, but the connection breaks before the answer.
	static TestOrder Lose();
	static TestOrder Delay(double seconds);
	// Done and answered, as gzip data. Some servers don't say that it is.
	static TestOrder Pack(bool isSaid = true);
};

// The game server, with everything that players get, for one test: at a free port, with an empty store and a clock of its own.
//
//	TestGameServer server;
//	options.server = server.Url();                               // a whole game, or for commands alone:
//	APIConstants::API_URL_CONFIG = server.Url("/apix");
//	server.Order("user_sync_data", TestOrder::Status(503), 2);   // the next two fail
//	server.Do([](Server::GameServer& game) { game.database.Run("UPDATE players SET is_banned = 1"); });
//
// TestPhone is another player's game, or another phone of the same player.
class TestGameServer {
public:
	// With what another one has kept in that folder, or an empty store. Also with other files than the project's own.
	explicit TestGameServer(const std::string& store = "", const std::string& files = "");
	~TestGameServer() { Stop(); }

	std::string Url(const std::string& path = "") const;

	// For so many calls, or until the next order for this command. The path "/utc_config.json" works, too.
	void Order(const std::string& command, TestOrder order, int times = 1 << 30);
	void Obey(); // ends all orders

	// Nobody answers at the address until Start. What was kept stays.
	void Stop();
	void Start();

	// Stands still at 2026/06/01 12:00:00 UTC until it is moved.
	void Advance(double seconds);
	// Looks at what the server has, or changes it. Other threads than the server's may only do it here.
	void Do(const std::function<void(Server::GameServer&)>& action);

	// The commands that came since the last question: "user_login_by_device_id user_sync_data ". Files count by their path.
	std::string Commands();
	// All lines so far.
	std::string Log();
	// Where everything is kept.
	const TestFolder folder;

private:
	struct Standing {
		TestOrder order;
		int times = 0;
	};

	Server::WebAnswer Answer(const Server::WebRequest& request);

	// Only the server's thread touches these while it runs.
	DateTime now;
	std::map<std::string, Standing> orders;
	std::string commands;
	std::string log;

	Server::GameServer game;
	std::optional<Server::WebServer> web;
	int port = 0;
	std::thread thread;
};
