#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/values/Strings.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <set>

namespace {
	using Terms = std::map<std::string, std::string>;

	// "{[COINS]}{[TIME]}"
	std::string GetValues(const std::string& text) {
		std::set<std::string> names;
		for (size_t start = text.find("{["); start != std::string::npos; start = text.find("{[", start + 1)) {
			names.insert(text.substr(start, text.find("]}", start) + 2 - start));
		}
		return Strings::Join({names.begin(), names.end()}, "");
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
