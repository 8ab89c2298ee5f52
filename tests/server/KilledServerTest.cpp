#include "engine/network/Http.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <filesystem>

namespace {
	// The program that players start.
	class ServerProcess {
	public:
		explicit ServerProcess(const std::string& data) {
			int ends[2];
			EXPECT_EQ(pipe2(ends, O_CLOEXEC), 0);
			posix_spawn_file_actions_t actions;
			posix_spawn_file_actions_init(&actions);
			posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
			std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "brindle_server";
			const char* arguments[] = {program.c_str(), "--port", "0", "--data", data.c_str(), nullptr};
			EXPECT_EQ(posix_spawn(&process, program.c_str(), &actions, nullptr, const_cast<char**>(arguments), environ), 0);
			posix_spawn_file_actions_destroy(&actions);
			close(ends[1]);
			output = fdopen(ends[0], "r");
			char line[200] = "";
			std::string welcome = std::fgets(line, sizeof(line), output) ? line : "";
			address = welcome.substr(std::min(welcome.find("http://"), welcome.size()));
			address = address.substr(0, address.find('\n'));
		}
		~ServerProcess() {
			kill(process, SIGKILL);
			waitpid(process, nullptr, 0);
			std::fclose(output);
		}

		Json Ask(const std::string& command, HttpOptions::Pairs form) {
			form.emplace_back("device_id", "phone");
			auto request = Http::Post(address + "/apix/" + command, {.headers = {{"Authorization", "Bearer " + token}}, .form = form});
			Http::Wait();
			Http::Poll();
			Json answer = request->IsOk() ? Json::Parse(request->body) : Json();
			token = answer["accessToken"].Text(token);
			return answer;
		}

	private:
		pid_t process = 0;
		FILE* output = nullptr;
		std::string address;
		std::string token;
	};
}

TEST(KilledServerTest, HasAllThatItAnswered) {
	TestFolder folder;
	int last = 0;
	for (int round = 0; round < 3; round++) {
		ServerProcess server(folder / "data");
		Json login = server.Ask("user_login_by_device_id", {});
		ASSERT_EQ(login["status"].Text(), "0");
		if (round > 0) {
			EXPECT_EQ(login["data"]["all_data"].Text(), "{\"cr_i\":\"{\\\"pg\\\":" + std::to_string(last) + "}\"}");
		}
		for (int i = 0; i < 20; i++) {
			std::string change = R"({"cr_i":"{\"ch\":{\"pg\":)" + std::to_string(++last) + "}}\"}";
			ASSERT_EQ(server.Ask("user_sync_data", {{"data_sync", change}})["status"].Text(), "0");
		}
	}
	Http::Stop();
	EXPECT_EQ(std::filesystem::status(folder / "data/server.db").permissions(), std::filesystem::perms(0600));
}
