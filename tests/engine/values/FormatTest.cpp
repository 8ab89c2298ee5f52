#include "engine/values/Format.h"

#include <gtest/gtest.h>

#include <clocale>
#include <cmath>

namespace {
	enum class Dish { Soup, Cake };
	enum class Size { Small, Large };

	std::string ToText(Dish dish) {
		return dish == Dish::Soup ? "Soup" : "Cake";
	}
}

TEST(Format, FillsPlaces) {
	EXPECT_EQ(Format("{0} of {1}, {0}", 3, "ten"), "3 of ten, 3");
	EXPECT_EQ(Format("{{{0}}}", true), "{True}");
	EXPECT_EQ(Format("[{0,4}|{0,-4:D2}]", 5), "[   5|05  ]");
	EXPECT_EQ(Format("{0} {1}", Dish::Cake, Size::Large), "Cake 1");
	EXPECT_EQ(Format("{0:yyyy/MM/dd} {1:hh\\:mm}", DateTime(2026, 7, 5), TimeSpan(1, 2, 3)), "2026/07/05 01:02");
	EXPECT_EQ(Format("{0}{1}", std::string("a"), 'b'), "ab");
	EXPECT_EQ(Format("100%"), "100%");
}

TEST(Format, RefusesWhatIsMalformed) {
	for (const char* text : {"{1}", "{", "}", "{0", "{}", "{-1}", "{x}", "{0,}", "{0,99999999}", "{0:Q}", "{99999999999}"}) {
		EXPECT_THROW(Format(text, 1), FormatError) << text;
	}
	EXPECT_THROW(Format("{0:D2}", 1.5f), FormatError);
}

TEST(Format, Numbers) {
	struct Case {
		FormatValue value;
		const char* format;
		const char* text;
	};
	for (const Case& row : {
			Case{5, "D2", "05"}, Case{-5, "D2", "-05"}, Case{123, "D2", "123"}, Case{0, "D1", "0"}, Case{5, "00", "05"},
			Case{INT64_MIN, "", "-9223372036854775808"}, Case{UINT64_MAX, "D2", "18446744073709551615"},
			Case{1234567, "N0", "1,234,567"}, Case{-999, "N0", "-999"}, Case{1234.5, "N", "1,234.50"},
			Case{0.35f, "F1", "0.4"}, Case{0.95f, "F1", "1.0"}, Case{9.996, "F2", "10.00"}, Case{2.5f, "F0", "3"},
			Case{-0.04f, "F1", "0.0"}, Case{0.06f, "F1", "0.1"}, Case{5, "F1", "5.0"}, Case{1e20, "F0", "100000000000000000000"},
			Case{255, "x", "ff"}, Case{255, "X4", "00FF"}, Case{-1, "x", "ffffffff"},
			Case{0.256f, "P0", "26 %"}, Case{0.256f, "0.0%", "25.6%"},
			Case{1234.5, "#,##0.00", "1,234.50"}, Case{0.5, "#,##0.00", "0.50"}, Case{7, "0,0", "07"}, Case{12345, "0,0", "12,345"},
			Case{0, "##,#", ""}, Case{1234567, "##,#", "1,234,567"}, Case{1.5f, "0.##", "1.5"}, Case{2, "0.##", "2"},
			Case{1.005, "0.00", "1.01"}, Case{0.5, "#.#", ".5"}, Case{-1.25, "0.0", "-1.3"}, Case{5, "x0 pcs", "x5 pcs"},
			Case{5, "+0;-0;none", "+5"}, Case{-5, "+0;(0);none", "(5)"}, Case{0, "+0;-0;none", "none"}, Case{42, "000000", "000042"}}) {
		EXPECT_EQ(ToText(row.value, row.format), row.text) << row.format;
	}
}

TEST(Format, Floats) {
	struct Case {
		FormatValue value;
		const char* text;
		const char* exact;
	};
	for (const Case& row : {
			Case{0.1f, "0.1", "0.1"}, Case{1e20f, "1E+20", "1E+20"}, Case{100.f, "100", "100"}, Case{-0.f, "0", "0"},
			Case{3.3000002f, "3.3", "3.30000019"}, Case{16777216.f, "1.677722E+07", "16777216"}, Case{1234567.f, "1234567", "1234567"},
			Case{0.0001f, "0.0001", "0.0001"}, Case{0.00001f, "1E-05", "1E-05"}, Case{0.1 + 0.2, "0.3", "0.30000000000000004"},
			Case{1e-300, "1E-300", "1E-300"}, Case{INFINITY, "Infinity", "Infinity"}, Case{NAN, "NaN", "NaN"}}) {
		EXPECT_EQ(ToText(row.value), row.text);
		EXPECT_EQ(ToText(row.value, "R"), row.exact);
	}
}

TEST(Format, ReadsNumbers) {
	for (auto [text, value] : std::initializer_list<std::pair<const char*, std::optional<int>>>{
			{" 42 ", 42}, {"-7", -7}, {"+7", 7}, {"2147483647", INT32_MAX}, {"2147483648", {}}, {"", {}}, {"4 2", {}}, {"1.0", {}},
			{"1,000", {}}, {"+-1", {}}, {"- 1", {}}, {"0x10", {}}}) {
		EXPECT_EQ(ParseInt(text), value) << text;
	}
	struct Case {
		const char* text;
		std::optional<float> usual;
		std::optional<float> anyStyle;
	};
	for (const Case& row : {
			Case{" 1.5 ", 1.5f, 1.5f}, Case{"1,234.5", 1234.5f, 1234.5f}, Case{"-1e3", -1000.f, -1000.f}, Case{".5", 0.5f, 0.5f},
			Case{"(5)", {}, -5.f}, Case{"5-", {}, -5.f}, Case{"\u00a4 5", {}, 5.f}, Case{"1e-60", 0.f, 0.f}, Case{"1e-999", 0.f, 0.f},
			Case{"1e60", {}, {}}, Case{"1e999", {}, {}}, Case{"", {}, {}}, Case{"-", {}, {}}, Case{"--5", {}, {}}, Case{"(-5", {}, {}},
			Case{"1.2.3", {}, {}}, Case{"0x1p3", {}, {}}, Case{"inf", {}, {}}, Case{",5", {}, {}}, Case{"1e", {}, {}}}) {
		EXPECT_EQ(ParseFloat(row.text), row.usual) << row.text;
		EXPECT_EQ(ParseFloat(row.text, true), row.anyStyle) << row.text;
	}
	EXPECT_EQ(ParseBool(" true"), true);
	EXPECT_EQ(ParseBool("FALSE"), false);
	EXPECT_EQ(ParseBool("1"), std::nullopt);
}
