#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

// One line of a restaurant's texts, with the lines that stand indented below it:
//
//	item Patty skeleton=Diner/Patty at=[196,-240 434,-240]
//		press when=ready change=Burger from=bun to=plain hide
//
// It begins with its kind. Then come names, values, and single words that say yes. Whoever understands the line takes
// what it knows; what is left at the end was misspelt. All that is wrong raises an error with the place.
class Line {
public:
	// The lines of a text that aren't indented. The source is its file's name, for messages.
	static std::vector<Line> Read(std::string_view text, const std::string& source);

	std::string kind;
	std::vector<Line> below;

	// The first word that nobody took yet: the name of what the line tells of.
	std::string TakeName();
	std::vector<std::string> TakeNames();
	bool TakeWord(std::string_view word);

	// Only for what has a value. Single words are taken.
	bool HasKey(std::string_view key) const;
	// Missing values are empty, or what is given instead.
	std::string TakeText(std::string_view key);
	float TakeNumber(std::string_view key, float missing);
	std::vector<std::string> TakeList(std::string_view key);
	// "at=8,16" is one point, "at=[8,16 24,16]" are two. Each must have so many numbers.
	std::vector<std::vector<float>> TakePoints(std::string_view key, size_t count);
	// One number for each level, the last one also for those after it.
	std::vector<int> TakeLevels(std::string_view key);

	// Complains about everything that wasn't taken.
	void Finish() const;
	[[noreturn]] void Fail(const std::string& problem) const;

private:
	struct Value {
		std::string key; // empty: a single word
		std::vector<std::string> items;
	};

	void ReadValues(std::string_view text);
	std::vector<float> ReadNumbers(const std::string& text) const;

	std::string place; // "kitchen.txt:12"
	std::vector<Value> values;
};
