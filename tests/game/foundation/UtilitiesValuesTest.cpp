#include "engine/core/Log.h"
#include "engine/values/Clock.h"
#include "engine/values/Random.h"
#include "game/foundation/Utilities.Values.h"
#include "game/foundation/toolkit/Utilities.Conversions.h"

#include <gtest/gtest.h>

#include <climits>

namespace Utilities = QuillBarrow::Utilities;
using QuillBarrow::BOOL_EXTRA;

TEST(UtilitiesValues, MoneyShorter) {
	struct Case {
		int num;
		int fraction;
		const char* text;
	};
	for (const Case& row : {
			Case{999, 0, "999"}, Case{1000, 0, "1K"}, Case{1999, 0, "1K"}, Case{999'999, 0, "999K"}, Case{-5000, 2, "-5000"},
			Case{1'000'000, 2, "1M"}, Case{2'500'000, 0, "2M"}, Case{1'250'000, 1, "1.2M"}, Case{1'350'000, 1, "1.4M"},
			Case{INT_MAX, 0, "2B"}, Case{INT_MAX, 1, "2.1B"}, Case{2'000'000, 20, "2M"}}) {
		EXPECT_EQ(Utilities::MoneyShorter(row.num, row.fraction), row.text) << row.num;
	}
}

TEST(UtilitiesValues, NumbersInTexts) {
	EXPECT_EQ(Utilities::SplitPositiveIntNumbersInString("a12b-3c99999999999"), std::vector<int>({12, 3}));
	EXPECT_EQ(Utilities::Parse(" 42 "), 42);
	EXPECT_EQ(Utilities::Parse("abc", 7), 7);
	EXPECT_EQ(Utilities::Parse("1,000", 7), 7);
	EXPECT_EQ(Utilities::Parse("-1.5", 7.f), -1.5f);
	EXPECT_EQ(Utilities::Parse("", 7.f), 7);
	EXPECT_EQ(Utilities::StringToVector3("(1.5, 2, 0)"), Vector3(1.5f, 2, 0));
	EXPECT_EQ(Utilities::StringToVector3("1,2,3"), Vector3(1, 2, 3));
	EXPECT_THROW(Utilities::StringToVector3("1,2,x"), Error);
	EXPECT_THROW(Utilities::StringToVector3("("), Error);
	try {
		Utilities::StringToVector3("(1,2)");
		ADD_FAILURE();
	} catch (const Error& error) {
		EXPECT_STREQ(error.what(), "This is not a Vector3 string: 1,2");
	}
}

TEST(UtilitiesValues, Words) {
	using Lines = std::vector<std::string>;
	EXPECT_EQ(Utilities::SplitWordsInStringToLines("one two three four five", 2), Lines({"one two", "three four", "five"}));
	EXPECT_EQ(Utilities::SplitWordsInStringToLines("một hai^ba bốn", 0), Lines({"một hai", "ba bốn"}));
	for (auto [text, count] : {std::pair{"", 0}, {"a", 0}, {"a b", 1}, {"a bc", 2}, {"  two  words ", 2}}) {
		EXPECT_EQ(Utilities::CountWords(text), count) << text;
	}
	EXPECT_EQ(Utilities::RemoveSpecialCharacters("Ca\xC3\xA9 _9-z!"), "Ca9z");
}

TEST(UtilitiesValues, VectorsAndOptions) {
	EXPECT_EQ(Utilities::Angle360(-90), 270);
	EXPECT_EQ(Utilities::Angle360(720), 0);
	EXPECT_EQ(Utilities::Angle360(-360), 360);
	EXPECT_EQ(Utilities::MergeIfHasValue(Vector3(1, 2, 3), Vector3(0, 5, 0)), Vector3(1, 5, 3));
	// Far smaller than what equality forgives, and yet a value.
	EXPECT_TRUE(Utilities::HasAnyValue(Vector2(0, 1e-9f)));
	EXPECT_EQ(Utilities::MergeIfHasValue(Vector2(1, 2), Vector2(0, 1e-9f)).y, 1e-9f);
	EXPECT_FALSE(Utilities::IsTrue(BOOL_EXTRA::FALSE));
	EXPECT_TRUE(Utilities::IsNotUseless(BOOL_EXTRA::FALSE));
	EXPECT_FALSE(Utilities::IsNotUseless(BOOL_EXTRA::USELESS));
	EXPECT_EQ(Utilities::Average({1, 2}), 1.5f);
	EXPECT_THROW(Utilities::Average({}), Error);
}

TEST(UtilitiesValues, RandomBoolDependsOnTheMillisecondAlone) {
	DateTime start(2026, 7, 5, 9, 0, 0, TimeKind::Local);
	int yes = 0;
	for (int millisecond = 0; millisecond < 1000; millisecond++) {
		Clock::SetManual(start.AddMilliseconds(millisecond));
		bool first = Utilities::RandomBool();
		float next = Random::Value();
		EXPECT_EQ(Utilities::RandomBool(), first);
		EXPECT_EQ(Random::Value(), next);
		yes += first;
	}
	Clock::UseSystem();
	EXPECT_NEAR(yes, 500, 100);
	EXPECT_TRUE(Utilities::RandomBoolWithTruePercent(1));
	EXPECT_FALSE(Utilities::RandomBoolWithTruePercent(-0.1f));
}
