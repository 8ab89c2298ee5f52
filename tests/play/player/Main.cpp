#include "engine/device/App.h"
#include "engine/play/ScriptPlayer.h"
#include "engine/storage/Files.h"
#include "engine/values/DateTime.h"
#include "game/start/Connections.h"
#include "tests/play/LongPlayer.h"

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>

// The game with a player: tools/longplay starts it.

static int PlayDay(AppOptions options, int day, int levels) {
	ConnectRooms();
	ScriptPlayer::AddCommand("day", "", [=](ScriptPlayer::Words) { return LongPlayer::PlayDay(day, levels); });
	options.script = options.data + "/script";
	options.date = DateTime(2026, 3, 2, 8, 30, 0, TimeKind::Local).AddDays(day - 1).ToText("yyyy/MM/dd HH:mm:ss");
	options.seed += unsigned(day);
	Files::Write(options.script, "day\n");
	return App::Run(options, App::GetName(), "FirstScene");
}

// Each day is a process of its own, as on a phone.
int main(int count, char** arguments) {
	AppOptions options;
	int levels = count > 1 ? std::atoi(arguments[1]) : 0;
	if (levels < 1 || !App::ReadArguments(count - 1, arguments + 1, options) || options.data.empty()) {
		std::fputs("brindle_player LEVELS --data FOLDER [OPTIONS OF THE GAME]\n", stderr);
		return 2;
	}
	LongPlayer::PrintHead();
	std::fflush(stdout);
	for (int day = LongPlayer::GetLastDay(options.data) + 1;; day++) {
		pid_t today = fork();
		if (today == 0) {
			std::exit(PlayDay(options, day, levels));
		}
		int end = 0;
		waitpid(today, &end, 0);
		int code = WIFEXITED(end) ? WEXITSTATUS(end) : 1;
		if (code != LongPlayer::SLEEPS) {
			return code;
		}
	}
}
