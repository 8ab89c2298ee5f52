#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

// An empty folder for one test. Goes away with it.
class TestFolder {
public:
	TestFolder() { path = mkdtemp(path.data()); }
	~TestFolder() {
		std::error_code ignored;
		std::filesystem::remove_all(path, ignored);
	}
	TestFolder(const TestFolder&) = delete;
	TestFolder& operator=(const TestFolder&) = delete;

	std::string operator/(const std::string& name) const { return path + "/" + name; }
	operator const std::string&() const { return path; }

private:
	std::string path = "/tmp/brindle-test.XXXXXX";
};
