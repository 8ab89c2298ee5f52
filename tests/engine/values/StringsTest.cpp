#include "engine/core/Log.h"
#include "engine/values/Strings.h"

#include <gtest/gtest.h>

using Parts = std::vector<std::string>;

TEST(Strings, CutsAndJoins) {
	EXPECT_EQ(Strings::Split("a,b,,c,", ","), (Parts{"a", "b", "", "c", ""}));
	EXPECT_EQ(Strings::Split("a,b,,c,", ",", true), (Parts{"a", "b", "c"}));
	EXPECT_EQ(Strings::Split("", ","), Parts{""});
	EXPECT_EQ(Strings::Split("", ",", true), Parts{});
	EXPECT_EQ(Strings::Split("a::b", "::"), (Parts{"a", "b"}));
	EXPECT_EQ(Strings::Split("ab", ""), Parts{"ab"});
	EXPECT_EQ(Strings::SplitAny("1;2 3", "; "), (Parts{"1", "2", "3"}));
	EXPECT_EQ(Strings::Join({"a", "", "b"}, " | "), "a |  | b");
	EXPECT_EQ(Strings::Replace("{[X]} and {[X]}", "{[X]}", "{[X]}s"), "{[X]}s and {[X]}s");
	EXPECT_EQ(Strings::Replace("abc", "", "x"), "abc");
}

TEST(Strings, TrimsAllWhiteSpace) {
	EXPECT_EQ(Strings::Trim(" \t\u3000phở bò\u00a0\n"), "phở bò");
	EXPECT_EQ(Strings::TrimStart("  a "), "a ");
	EXPECT_EQ(Strings::TrimEnd("  a "), "  a");
	EXPECT_EQ(Strings::Trim(" \n "), "");
}

TEST(Strings, ChangesAndIgnoresCase) {
	EXPECT_EQ(Strings::ToUpper("phở straße"), "PHỞ STRAßE");
	EXPECT_EQ(Strings::ToLower("ÀÉÎ Ω"), "àéî ω");
	EXPECT_TRUE(Strings::EqualsIgnoreCase("Ëa", "ëA"));
	EXPECT_FALSE(Strings::EqualsIgnoreCase("a", "ab"));
	EXPECT_LT(Strings::CompareIgnoreCase("apple", "Banana"), 0);
	EXPECT_GT(Strings::CompareIgnoreCase("ab", "A"), 0);
}

TEST(Strings, ConvertsBetweenEncodings) {
	std::string text = "é\u20ac\U0001F600";
	EXPECT_EQ(Strings::ToUtf16(text), u"é\u20ac\U0001F600");
	EXPECT_EQ(Strings::ToUtf8(Strings::ToUtf16(text)), text);
	EXPECT_EQ(Strings::ToUtf32(text), U"é\u20ac\U0001F600");
	EXPECT_EQ(Strings::ToUtf8(Strings::ToUtf32(text)), text);
	EXPECT_EQ(Strings::Length(text), 4);
	EXPECT_EQ(Strings::ToUtf32("a\xff\xe2\x82"), U"a\ufffd\ufffd");
	EXPECT_EQ(Strings::ToUtf8(std::u16string{u'a', char16_t(0xd83d), u'b'}), "a\ufffdb");
}

TEST(Strings, KnowsCharacters) {
	struct Case {
		char32_t character;
		const char* category;
		bool isLetter, isDigit, isWhiteSpace;
	};
	for (const Case& row : {
			Case{U'ở', "Ll", true, false, false}, Case{U'漢', "Lo", true, false, false}, Case{U'٣', "Nd", false, true, false},
			Case{U'½', "No", false, false, false}, Case{U'\u00a0', "Zs", false, false, true}, Case{U'\n', "Cc", false, false, true},
			Case{U'_', "Pc", false, false, false}, Case{U'\U0001F600', "So", false, false, false}, Case{U'\u200d', "Cf", false, false, false},
			Case{U'\u0378', "Cn", false, false, false}}) {
		EXPECT_STREQ(Strings::Category(row.character), row.category);
		EXPECT_EQ(Strings::IsLetter(row.character), row.isLetter) << row.category;
		EXPECT_EQ(Strings::IsDigit(row.character), row.isDigit) << row.category;
		EXPECT_EQ(Strings::IsWhiteSpace(row.character), row.isWhiteSpace) << row.category;
	}
}

TEST(Strings, Hexadecimal) {
	std::string bytes("\x00\x7f\xff", 3);
	EXPECT_EQ(Strings::ToHex(bytes), "007fff");
	EXPECT_EQ(Strings::FromHex("007FfF"), bytes);
	EXPECT_THROW(Strings::FromHex("007"), Error);
	EXPECT_THROW(Strings::FromHex("0g"), Error);
	EXPECT_THROW(Strings::FromHex("0\x10"), Error);
}
