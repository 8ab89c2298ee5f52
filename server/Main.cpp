#include "engine/storage/Files.h"
#include "engine/values/Format.h"
#include "server/WebServer.h"

#include <sys/stat.h>

#include <chrono>
#include <cstdio>

static void PrintHelp() {
	std::puts(
		"A game server on this machine, to play against.\n"
		"  --port N      where it listens; 8080 unless told otherwise, and 0 for any free one\n"
		"  --data DIR    where it keeps players and their progress\n"
		"  --files DIR   what the game loads from it, in place of server/files\n"
		"  --testers     who plays here gets the developer tools\n"
		"  --date 'yyyy/MM/dd HH:mm:ss'   this machine's clock at the start, as for ./play\n"
		"  --help        this page");
}

// Runs on from another moment.
static std::function<DateTime()> StartClock(DateTime moment) {
	using Clock = std::chrono::steady_clock;
	return [moment = moment.ToUtc(), start = Clock::now()] {
		return moment.AddSeconds(std::chrono::duration<double>(Clock::now() - start).count());
	};
}

// A wrong argument gives false.
static bool ReadArguments(int count, char** arguments, Server::Options& options, int& port) {
	for (int i = 1; i < count; i++) {
		std::string name = arguments[i];
		std::string value = i + 1 < count ? arguments[i + 1] : "";
		if (name == "--testers") {
			options.hasTesters = true;
			continue;
		}
		auto number = ParseInt(value);
		auto date = DateTime::ParseExact(value, Server::GameServer::TIME);
		if (name == "--port" && number && *number >= 0 && *number < 1 << 16) {
			port = *number;
		} else if (name == "--data" && !value.empty()) {
			options.data = value;
		} else if (name == "--files" && !value.empty()) {
			options.files = value;
		} else if (name == "--date" && date) {
			options.clock = StartClock(*date);
		} else {
			return false;
		}
		i++;
	}
	return true;
}

static void Print(const std::string& line) {
	std::puts(line.c_str());
	std::fflush(stdout);
}

int main(int count, char** arguments) {
	umask(077); // players' things are nobody else's business
	int port = 8080;
	Server::Options options;
	options.log = Print;
	if (!ReadArguments(count, arguments, options, port)) {
		PrintHelp();
		return count == 2 && std::string_view(arguments[1]) == "--help" ? 0 : 2;
	}
	if (options.data.empty()) {
		options.data = Files::Data() + "-server";
	}
	try {
		Server::GameServer game(options);
		Server::WebServer web(game, port);
		Print("The server listens. Play against it with: ./play --server http://127.0.0.1:" + std::to_string(web.GetPort()));
		web.Run();
	} catch (const std::exception& problem) {
		std::fprintf(stderr, "The server can't start: %s\n", problem.what());
		return 1;
	}
	return 0;
}
