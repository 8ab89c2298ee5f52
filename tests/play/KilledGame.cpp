#include "tests/play/KilledGame.h"

#include "engine/play/ScriptPlayer.h"
#include "tests/support/OwnProcess.h"
#include "tests/support/PlayGame.h"

#include <gtest/gtest.h>

#include <csignal>
#include <cstdlib>
#include <unistd.h>

void KilledGame::Play(const std::string& data, const std::string& script, const std::string& server) {
	Files::Write(data + "/rest", script);
	Files::Write(data + "/server", server);
	EXPECT_EQ(OwnProcess::Run("KilledGame.DISABLED_Play", data), 128 + SIGKILL) << Files::ReadText(data + "/log");
}

void KilledGame::Kill(const std::string& data) {
	kill(std::stoi(Files::ReadText(data + "/process")), SIGKILL);
}

// Not a test: the game itself.
TEST(KilledGame, DISABLED_Play) {
	ScriptPlayer::AddCommand("die", "", [](ScriptPlayer::Words) -> Routine {
		std::raise(SIGKILL);
		co_return;
	});
	const std::string data = OwnProcess::GetFolder();
	Files::Write(data + "/process", std::to_string(getpid()));
	std::exit(PlayGame(Files::ReadText(data + "/rest"), {.data = data, .server = Files::ReadText(data + "/server")}));
}
