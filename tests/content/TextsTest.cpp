#include "engine/storage/Files.h"
#include "engine/storage/Json.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <regex>

namespace {
	using Terms = std::map<std::string, std::string>;

	// "{[COINS]}{[TIME]}"
	std::string GetValues(const std::string& text) {
		static const std::regex value(R"(\{\[\w+\]\})");
		std::set<std::string> names(std::sregex_token_iterator(text.begin(), text.end(), value), {});
		std::string all;
		for (const std::string& name : names) {
			all += name;
		}
		return all;
	}
}

// A term that a language lacks would be shown as it is written in the code.
TEST(TextsTest, EveryLanguageHasEveryTextWithTheSameValues) {
	std::string folder = Files::Content() + "/resources/Text";
	Terms english = *Json::Read<Terms>(Files::ReadText(folder + "/English.json"));
	ASSERT_GT(english.size(), 50u);
	for (const auto& entry : std::filesystem::directory_iterator(folder)) {
		SCOPED_TRACE(entry.path().filename());
		Json file = Json::Parse(Files::ReadText(entry.path()));
		EXPECT_EQ(file.Size(), english.size());
		std::string last;
		for (const auto& [term, text] : file.Members()) {
			EXPECT_LT(last, term) << "is in the wrong place, or there twice";
			EXPECT_TRUE(english.contains(term)) << term;
			EXPECT_EQ(GetValues(text.Text()), GetValues(english[term])) << term;
			EXPECT_FALSE(text.Text().empty()) << term;
			last = term;
		}
	}
}
