#include "game/services/UpdateVersionController.h"

#include "engine/core/Log.h"
#include "engine/values/Strings.h"

#include <charconv>

static std::vector<int> ReadVersion(std::string_view version) {
	std::vector<int> numbers;
	for (const std::string& part : Strings::Split(version, ".")) {
		std::string digits = Strings::Trim(part);
		int number = 0;
		auto [end, problem] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
		if (problem != std::errc() || end != digits.data() + digits.size()) {
			throw Error("\"" + std::string(version) + "\" is no version: \"" + part + "\" isn't a number");
		}
		numbers.push_back(number);
	}
	return numbers;
}

bool UpdateVersionController::compareString(std::string_view oldVersion, std::string_view newVersion) {
	return ReadVersion(oldVersion) < ReadVersion(newVersion);
}
