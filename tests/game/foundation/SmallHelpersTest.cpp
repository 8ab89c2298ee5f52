#include "engine/core/Log.h"
#include "game/foundation/FloatUtils.h"
#include "game/foundation/NimUtils.h"
#include "game/foundation/SmallRecords.h"

#include <gtest/gtest.h>

using namespace Nim::Utilities;

TEST(SmallHelpersTest, ComparesVersions) {
	struct {
		const char* current;
		const char* target;
		int order;
	} cases[] = {{"1.10", "1.9", 1}, {"1.4", "1.4.0", -1}, {"2.0.1", "2.0.1", 0}, {"1.9.9.9", "2.0", -1}};
	for (const auto& [current, target, order] : cases) {
		EXPECT_EQ(NimUtils::VersionCompare(current, target), order) << current << " " << target;
	}
	for (const char* text : {"", "1", "1.x", "1.-2", "1.2.3.4.5", "1..2"}) {
		EXPECT_THROW(NimUtils::VersionCompare(text, "1.0"), Error) << text;
	}
}

TEST(SmallHelpersTest, FindsSpecialCharacters) {
	EXPECT_FALSE(NimUtils::HasSpecialChars(""));
	EXPECT_FALSE(NimUtils::HasSpecialChars("Zoë 42 名前"));
	EXPECT_TRUE(NimUtils::HasSpecialChars("Zoë!"));
	EXPECT_TRUE(NimUtils::HasSpecialChars("🍕"));
}

TEST(SmallHelpersTest, ChanceFollowsTheWeights) {
	Random::Seed(1);
	int counts[3] = {};
	int firsts = 0;
	for (int i = 0; i < 4000; i++) {
		counts[ProbCalculate::Choose({1, 0, 3})]++;
		firsts += RandomList::RandomElement(std::vector<int>{1, 0});
	}
	EXPECT_NEAR(counts[0], 1000, 150);
	EXPECT_EQ(counts[1], 0);
	EXPECT_NEAR(firsts, 2000, 200);
	EXPECT_EQ(ProbCalculate::Choose({}), -1);
	EXPECT_THROW(RandomList::RandomElement(std::vector<int>()), Error);
}

TEST(SmallHelpersTest, WritesNumbersThatReadBack) {
	for (float number : {0.1f, -12345.678f, 3e-9f, 16777217.f}) {
		float back = 0;
		EXPECT_TRUE(FloatUtils::TryParseExact(FloatUtils::GetExactFormat(number), back));
		EXPECT_EQ(back, number);
	}
	float value = 5;
	EXPECT_TRUE(FloatUtils::TryParseExact(" (1,000.5) ", value));
	EXPECT_EQ(value, -1000.5f);
	EXPECT_FALSE(FloatUtils::TryParseExact("five", value));
	EXPECT_EQ(value, 0);
}

TEST(SmallHelpersTest, ReadsColoursFromFiles) {
	auto record = Json::Read<QuillBarrow::FloatColor32AsString>(R"({"value_1": 0.5, "value_2": {"code": "#FF000080"}})");
	ASSERT_TRUE(record);
	EXPECT_EQ(record->value_2.Value(), Color(1, 0, 0, 128 / 255.f));
	EXPECT_EQ(ToJson(*record), R"({"value_1":0.5,"value_2":{"code":"#FF000080"}})");
	EXPECT_EQ(QuillBarrow::ColorAsString{"0x00FF00"}.Value(), Color(0, 1, 0));
	EXPECT_THROW(QuillBarrow::ColorAsString{"green"}.Value(), Error);
}
