/*
 * Checks how JSON text becomes values and records and how these are written back, mostly by
 * comparing whole texts, so that one expected string covers order, spacing and number format at
 * once. Table carries defaults, and texts are read into it to see which members are replaced,
 * merged or left alone. Failures are compared as exact messages through ErrorOf. Further tests
 * cover lookups and edits on untyped values, the log format, key order and parts taken from a
 * temporary value.
 */
#include "engine/storage/Json.h"

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/OrderedMap.h"
#include "engine/values/Vector.h"

#include <gtest/gtest.h>

#include <map>
#include <memory>

namespace {
	enum class Goal { Coins, Likes, Dishes = 300 };

	struct Position {
		int restId = 1;
		int numLevel = 1;
		RECORD(restId, numLevel)
	};

	struct Reward {
		std::string icon = "gem";
		int quantity = 1;
		RECORD(icon, quantity)
	};

	struct FileBase {
		std::string dbVersion;
		RECORD(dbVersion)
	};

	// One member of every kind that records use.
	struct Table : FileBase {
		bool isOpen = true;
		int8_t tiny = 1;
		uint32_t count = 2;
		int64_t ticks = 3;
		float ratio = 0.5f;
		double exact = 0.1;
		Goal goal = Goal::Likes;
		std::string name = "none";
		// These differ from Position's own 1 and 1. Reading {"numLevel": 2.0} gives 4 and 2,
		// because the object is merged into the member that is there, while a new element of
		// stages starts from 1 and 1.
		Position unlock{4, 6};
		// Reading appends to a List but replaces a vector: [7200] makes this 86400, 3600, 7200,
		// while [5] leaves prices with just 5.
		List<int> pushTimes = {86400, 3600};
		std::vector<int> prices = {1, 2};
		std::vector<std::vector<Position>> stages;
		std::map<int, Reward> rewards = {{9, {}}};
		OrderedMap<std::string, std::string> files;
		std::optional<int> limit;
		std::shared_ptr<Reward> gift = std::make_shared<Reward>(Reward{"box", 7});
		Json data;
		DateTime until;
		Vector3 place;
		int new_ = 0;
		RECORD_OF(FileBase, isOpen, tiny, count, ticks, ratio, exact, goal, name, unlock, pushTimes, prices, stages, rewards, files,
			limit, gift, data, until, place, new_)
	};

	// Gives the message of a JsonError, or a fixed text when the action ends normally, so that a
	// missing error shows as a plain mismatch. Another kind of exception passes through and fails
	// the test.
	std::string ErrorOf(const std::function<void()>& action) {
		try {
			action();
		} catch (const JsonError& error) {
			return error.what();
		}
		return "no error";
	}

	struct TextCase {
		const char* text;
		const char* expected;
	};
}

TEST(JsonTest, WritesWhatItRead) {
	// Whole numbers keep their digits up to 9223372036854775807; one more turns into floating
	// point and is rounded. An exponent makes floating point too, so 1e2 comes back as 100.0. Half
	// of a surrogate pair becomes U+FFFD, while a full pair joins into one character.
	const TextCase cases[] = {
		{"", "null"},
		{" \n ", "null"},
		{"\xEF\xBB\xBF{ }", "{}"},
		{"{\"b\" : [ 1 , -2.50 , 1e2 ],\r\n\t\"a\":{\"x\":null,\"y\":true}}", "{\"b\":[1,-2.5,100.0],\"a\":{\"x\":null,\"y\":true}}"},
		{R"("a\"\\\/\b\f\n\r\t\u0001\u00e9")", "\"a\\\"\\\\/\\b\\f\\n\\r\\t\\u0001\u00e9\""},
		{R"("\ud83c\udf54 \ud83c! \udf54")", "\"\U0001F354 \uFFFD! \uFFFD\""},
		{"\"Phở 🍔\"", "\"Phở 🍔\""},
		{"[9223372036854775807,9223372036854775808,0.1,1E+20]", "[9223372036854775807,9.2233720368547758E+18,0.1,1E+20]"},
	};
	for (const TextCase& test : cases) {
		EXPECT_EQ(Json::Parse(test.text).ToText(), test.expected) << test.text;
	}
	EXPECT_EQ(Json::Parse("{\"a\":[1,{}],\"b\":[]}").ToText(JsonLayout::Indented), "{\n  \"a\": [\n    1,\n    {}\n  ],\n  \"b\": []\n}");
}

TEST(JsonTest, TellsWhereATextIsMalformed) {
	// Lines and columns start at 1, and a column counts characters, not bytes: in the first case
	// the 2 stands at column 6 although é takes two bytes. A text without an end is reported where
	// it begins.
	const TextCase cases[] = {
		{"{\"a\":1,\n \"é\" 2}", "t.json:2:6: expected ':'"},
		{"{\"a\":1 \"b\":2}", "t.json:1:8: expected ',' or '}'"},
		{"[1,]", "t.json:1:4: expected a value"},
		{"[1,2", "t.json:1:5: expected ',' or ']'"},
		{"{\"a\":", "t.json:1:6: the text ends too early"},
		{"{a:1}", "t.json:1:2: expected a name in quotes"},
		{"{} {}", "t.json:1:4: something follows the end"},
		{"[\n\"a\n\n", "t.json:2:1: this text has no end"},
		{"\"\\x\"", "t.json:1:3: no such escape"},
		{"\"\\u12", "t.json:1:4: expected four hexadecimal digits"},
		{"007", "t.json:1:1: a number can't start with 0"},
		{"-", "t.json:1:2: expected a value"},
		{"1e999", "t.json:1:1: this number is too large or too small"},
		{"tru", "t.json:1:1: expected a value"},
	};
	for (const TextCase& test : cases) {
		EXPECT_EQ(ErrorOf([&] { Json::Parse(test.text, "t.json"); }), test.expected) << test.text;
	}
	// The 257th bracket is refused, so the depth stays bounded however long the input is.
	std::string deep(1'000'000, '[');
	EXPECT_EQ(ErrorOf([&] { Json::Parse(deep); }), "JSON text:1:257: nested too deeply");
}

TEST(JsonTest, KeepsDefaultsOfARecord) {
	std::string defaults = ToJson(Table());
	EXPECT_EQ(ToJson(*Json::Read<Table>("{}")), defaults);
	EXPECT_EQ(ToJson(*Json::Read<Table>(R"({"unknown":{"a":[1]},"isOpen":null,"ratio":null,"goal":null,"unlock":null,"until":null})")), defaults);
	// Reading the defaults back isn't neutral: pushTimes gets its two entries a second time,
	// because a List is appended to.
	EXPECT_EQ(ToJson(*Json::Read<Table>(defaults)), [] {
		Table twice;
		twice.pushTimes.insert(twice.pushTimes.end(), {86400, 3600});
		return ToJson(twice);
	}());
	EXPECT_FALSE(Json::Read<Table>(""));
	EXPECT_FALSE(Json::Read<Table>(" null "));
}

TEST(JsonTest, FillsARecord) {
	// Names match in any case, and values convert where nothing is lost: 0 reads as false, "2.5"
	// as a number and 12 as a text. The repeated z keeps its first place but takes its last value.
	// The default entry 9 of rewards disappears, whereas gift keeps its icon, since the object is
	// merged into the Reward already there.
	std::optional<Table> table = Json::Read<Table>(R"({
		"DBVERSION": "v7", "isopen": 0, "tiny": -128, "count": 4294967295, "ticks": "638000000000000000", "ratio": 1,
		"exact": "2.5", "goal": 300, "name": 12, "UNLOCK": {"numLevel": 2.0}, "pushTimes": [7200], "prices": [5],
		"stages": [[], [{"restId": 3}, {}]], "rewards": {"2": {"quantity": 5}, "-1": {}},
		"files": {"z": "1", "a": "2", "m": null, "z": "3"}, "limit": 0, "gift": {"quantity": 8}, "data": [{"x": 1}],
		"until": "2026-12-31T23:59:59Z", "place": {"z": 2, "x": 1}, "new": 1})");
	ASSERT_TRUE(table);
	EXPECT_EQ(ToJson(*table),
		R"({"dbVersion":"v7","isOpen":false,"tiny":-128,"count":4294967295,"ticks":638000000000000000,"ratio":1.0,)"
		R"("exact":2.5,"goal":300,"name":"12","unlock":{"restId":4,"numLevel":2},"pushTimes":[86400,3600,7200],"prices":[5],)"
		R"("stages":[[],[{"restId":3,"numLevel":1},{"restId":1,"numLevel":1}]],)"
		R"("rewards":{"-1":{"icon":"gem","quantity":1},"2":{"icon":"gem","quantity":5}},)"
		R"("files":{"z":"3","a":"2","m":""},"limit":0,"gift":{"icon":"box","quantity":8},"data":[{"x":1}],)"
		R"("until":"2026-12-31T23:59:59Z","place":{"x":1.0,"y":0.0,"z":2.0},"new":1})");

	// Null clears texts, lists, maps and pointers, whereas flags, numbers and nested records keep
	// their defaults.
	table = Json::Read<Table>(R"({"name": null, "pushTimes": null, "prices": null, "rewards": null, "gift": null, "data": null})");
	EXPECT_TRUE(table->name.empty() && table->pushTimes.empty() && table->prices.empty() && table->rewards.empty() && !table->gift);
}

TEST(JsonTest, TellsWhichMemberIsWrong) {
	// A message gives the line and the path to the member, with list positions from 0. The name
	// 4294967297 would wrap to 1 in 32 bits, so names are checked for range as well. A long value
	// is cut between characters and ends in dots.
	const TextCase cases[] = {
		{"[]", "t.json:1: expected an object, found []"},
		{"{\"stages\":[[],\n[{},{\"restId\":\"abc\"}]]}", "t.json:2: stages[1][1].restId: expected a whole number, found \"abc\""},
		{R"({"rewards":{"2":{"icon":[]}}})", "t.json:1: rewards.2.icon: expected a text, found []"},
		{R"({"rewards":{"two":{}}})", "t.json:1: rewards.two: the name isn't a whole number"},
		{R"({"rewards":{"4294967297":{}}})", "t.json:1: rewards.4294967297: the name isn't a whole number"},
		{R"({"limit":1.5})", "t.json:1: limit: expected a whole number, found 1.5"},
		{R"({"limit":true})", "t.json:1: limit: expected a whole number, found true"},
		{R"({"limit":2147483648})", "t.json:1: limit: 2147483648 is out of range"},
		{R"({"tiny":-129})", "t.json:1: tiny: -129 is out of range"},
		{R"({"count":-1})", "t.json:1: count: -1 is out of range"},
		{R"({"ticks":1e19})", "t.json:1: ticks: expected a whole number, found 1E+19"},
		{R"({"ratio":1e39})", "t.json:1: ratio: 1E+39 is out of range"},
		{R"({"isOpen":"maybe"})", "t.json:1: isOpen: expected true or false, found \"maybe\""},
		{R"({"until":"soon"})", "t.json:1: until: expected a date, found \"soon\""},
		{R"({"prices":{"a":"éééééééééééééééééééééé"}})", "t.json:1: prices: expected a list, found {\"a\":\"ééééééééééééééééé..."},
	};
	for (const TextCase& test : cases) {
		EXPECT_EQ(ErrorOf([&] { Json::Read<Table>(test.text, "t.json"); }), test.expected) << test.text;
	}
}

TEST(JsonTest, ReadsPlainRecordsStrictly) {
	// Name doesn't match name here, so the default stays, and pushTimes is replaced rather than
	// extended.
	std::optional<Table> table = Json::ReadPlain<Table>(R"({"Name":"x","pushTimes":[1]})");
	EXPECT_EQ(table->name, "none");
	EXPECT_EQ(ToJson(table->pushTimes), "[1]");
	EXPECT_EQ(ErrorOf([] { Json::ReadPlain<std::vector<int>>("[1]"); }), "JSON text: expected an object");
}

TEST(JsonTest, WritesFloatsThatReadBack) {
	const std::map<float, const char*> floats = {
		{2.f, "2.0"}, {0.1f, "0.1"}, {1e20f, "1E+20"}, {1e-7f, "1E-07"}, {16777216.f, "16777216.0"}, {0.1f + 0.2f, "0.3"}, {1 / 3.f, "0.333333343"},
		{-3.4028235e38f, "-3.40282347E+38"}};
	for (auto [value, text] : floats) {
		EXPECT_EQ(ToJson(value), text);
		// A float is kept as the double of its short text, so 0.1f gives 0.1 and not
		// 0.10000000149011612.
		EXPECT_EQ(Json(value).ToText(), ToJson(std::strtod(text, nullptr)));
		EXPECT_EQ(Json::Read<float>(text), value);
	}
	EXPECT_EQ(ToJson(0.1 + 0.2), "0.30000000000000004");
	EXPECT_EQ(Json::Read<float>(ToJson(INFINITY)), INFINITY);
}

TEST(JsonTest, LooksUpAndBuildsValues) {
	Json json = Json::Parse(R"({"Id":"5","levels":[{"name":"Anna"}],"x":1,"x":2})");
	EXPECT_EQ(json["levels"][0]["name"].Text(), "Anna");
	EXPECT_EQ(json["levels"][7]["name"].Text("?"), "?");
	EXPECT_EQ(json["x"].Int(), 2);
	EXPECT_EQ(json["id"].Int(-1), -1);
	EXPECT_EQ(json.AnyCase("id").Int(), 5);
	EXPECT_EQ(Json(3'000'000'000).Int(-1), -1);

	json.Set("Id", Goal::Dishes);
	json.Edit("levels").Add(0.1f);
	// Edit creates the members it doesn't find. The object is evaluated before the argument, so
	// levels is looked up after new has been added.
	json.Edit("new").Edit("a").Add(json["levels"][0]);
	json.Remove("x");
	EXPECT_EQ(json.ToText(), R"({"Id":300,"levels":[{"name":"Anna"},0.1],"new":{"a":[{"name":"Anna"}]}})");
	// The new value is a part of the old one, so it has to survive while the rest is released.
	json = json["levels"];
	EXPECT_THROW(json.Set("a", 1), Error);
	EXPECT_EQ(Json::Object({{"a", 1}, {"b", Json::List({true, "x", nullptr})}}).ToText(), R"({"a":1,"b":[true,"x",null]})");
}

TEST(JsonTest, DescribesValuesForTheLog) {
	std::map<std::string, std::optional<Position>> places = {{"home", Position{1, 2}}, {"none", std::nullopt}};
	EXPECT_EQ(Describe(places), "{home: {restId: 1, numLevel: 2}, none: null}");
	EXPECT_EQ(Describe(Reward{"a\"b", 3}), R"({icon: "a\"b", quantity: 3})");
}

TEST(OrderedMapTest, KeepsTheOrderOfItsKeys) {
	OrderedMap<std::string, int> map = {{"z", 1}, {"a", 2}, {"m", 3}};
	// Writing to an existing key keeps its place; a key that was erased and set again goes to the
	// end.
	map["a"] = 5;
	EXPECT_EQ(map.erase("z"), 1u);
	EXPECT_EQ(map.erase("z"), 0u);
	map["z"] = 4;
	EXPECT_EQ(ToJson(map), R"({"a":5,"m":3,"z":4})");
	EXPECT_EQ(map.find("m")->second, 3);
	EXPECT_EQ(map.find("x"), map.end());
}

TEST(JsonTest, PartsOutliveAValueThatNobodyKeeps) {
	const std::string text = R"({"rooms": [{"name": "a long name that has its own memory"}, {"name": "b"}], "count": 2})";
	std::string names;
	// Before C++23 the parsed temporary ends before the loop body runs, so Items must keep alive
	// what it walks over. ROOMS doesn't match rooms, hence no rounds here.
	for (const Json& room : Json::Parse(text)["ROOMS"].Items()) {
		names += room["name"].Text();
	}
	EXPECT_EQ(names, "");
	for (const Json& room : Json::Parse(text).AnyCase("ROOMS").Items()) {
		names += room["name"].Text() + ";";
	}
	for (const auto& [name, value] : Json::Parse(text)["rooms"][0].Members()) {
		names += name + value.Text();
	}
	const Json& missing = Json::Parse(text)["nothing"][5];
	EXPECT_EQ(names, "a long name that has its own memory;b;namea long name that has its own memory");
	EXPECT_TRUE(missing.IsNull());
}
