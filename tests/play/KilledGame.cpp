#include "tests/play/KilledGame.h"

#include "engine/play/ScriptPlayer.h"
#include "engine/values/Format.h"
#include "game/start/Connections.h"
#include "tests/play/Calm.h"
#include "tests/support/PlayGame.h"

#include <gtest/gtest.h>

#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <unistd.h>

void KilledGame::Play(const std::string& data, const std::string& script, const std::string& server) {
	Files::Write(data + "/rest", script);
	std::string self = std::filesystem::read_symlink("/proc/self/exe");
	std::string command = Format("env -u GTEST_TOTAL_SHARDS -u GTEST_SHARD_INDEX KILLED_GAME='{0}' KILLED_GAME_SERVER='{1}' '{2}' "
		"--gtest_also_run_disabled_tests --gtest_filter=KilledGame.DISABLED_Play > '{0}/log' 2>&1", data, server, self);
	EXPECT_EQ(WEXITSTATUS(std::system(command.c_str())), 128 + SIGKILL) << Files::ReadText(data + "/log");
}

void KilledGame::Kill(const std::string& data) {
	kill(std::stoi(Files::ReadText(data + "/process")), SIGKILL);
}

// Not a test: the game itself.
TEST(KilledGame, DISABLED_Play) {
	ConnectRooms();
	AddCalm();
	ScriptPlayer::AddCommand("die", "", [](ScriptPlayer::Words) -> Routine {
		std::raise(SIGKILL);
		co_return;
	});
	const std::string data = std::getenv("KILLED_GAME");
	Files::Write(data + "/process", std::to_string(getpid()));
	std::exit(PlayGame(Files::ReadText(data + "/rest"), {.data = data, .server = std::getenv("KILLED_GAME_SERVER")}));
}
