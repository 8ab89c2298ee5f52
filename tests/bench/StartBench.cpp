#include "engine/storage/Files.h"
#include "tests/bench/Limit.h"
#include "tests/support/TestFolder.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

// From the start of the game's process until the splash can be touched and is drawn, with a new player's empty folder, and
// the end. What the splash waits on purpose doesn't count.
static void StartUntilFirstTouch(benchmark::State& state) {
	std::string game = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "brindle";
	if (!Files::Exists(game)) {
		state.SkipWithError("the game isn't built");
		return;
	}
	for (auto _ : state) {
		state.PauseTiming();
		TestFolder folder;
		std::string script = folder / "script";
		std::string data = folder / "data";
		Files::Write(script, "wait objButtonPlay 10\nshot " + (folder / "first.png") + "\nquit\n");
		const char* arguments[] = {game.c_str(), "--headless", "--fast", "--data", data.c_str(), "--script", script.c_str(), nullptr};
		posix_spawn_file_actions_t silence;
		posix_spawn_file_actions_init(&silence);
		posix_spawn_file_actions_addopen(&silence, STDERR_FILENO, "/dev/null", O_WRONLY, 0);
		state.ResumeTiming();
		pid_t process = 0;
		int result = posix_spawn(&process, game.c_str(), &silence, nullptr, const_cast<char**>(arguments), environ);
		if (result == 0) {
			waitpid(process, &result, 0);
		}
		state.PauseTiming();
		posix_spawn_file_actions_destroy(&silence);
		if (result != 0 || !Files::Exists(folder / "first.png")) {
			state.SkipWithError("the game doesn't start");
			return;
		}
		state.ResumeTiming();
	}
	SetLimit(state, 1250);
}
BENCHMARK(StartUntilFirstTouch)->UseRealTime()->MinTime(1);
