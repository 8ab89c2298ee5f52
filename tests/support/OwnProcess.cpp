#include "tests/support/OwnProcess.h"

#include "engine/values/Format.h"

#include <cstdlib>
#include <filesystem>

int OwnProcess::Run(const std::string& part, const std::string& folder) {
	const std::string self = std::filesystem::read_symlink("/proc/self/exe");
	const std::string command = Format("env -u GTEST_TOTAL_SHARDS -u GTEST_SHARD_INDEX OWN_PROCESS='{0}' '{1}' "
		"--gtest_also_run_disabled_tests --gtest_filter={2} > '{0}/log' 2>&1", folder, self, part);
	return WEXITSTATUS(std::system(command.c_str()));
}

std::string OwnProcess::GetFolder() {
	return std::getenv("OWN_PROCESS");
}
