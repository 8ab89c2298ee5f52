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
// It begins with its kind. Then come names, values, and single words that say yes. Whoever understands the line asks for
// what it knows; what nobody has asked for at the end was misspelt. All that is wrong raises an error with the place.
class Line {
public:
	// The lines of a text that aren't indented. The source is its file's name, for messages.
	static std::vector<Line> Read(std::string_view text, const std::string& source);

	std::string kind;
	std::vector<Line> below;

	// The next word that nobody has asked for yet: the name of what the line tells of.
	std::string TakeName();
	std::vector<std::string> TakeNames();

	bool HasWord(std::string_view word) const;
	// Only for what has a value. Whoever finds a key goes on to ask for its value.
	bool HasKey(std::string_view key) const;
	// Missing values are empty, or what is given instead.
	std::string GetText(std::string_view key) const;
	float GetNumber(std::string_view key, float missing) const;
	std::vector<std::string> GetList(std::string_view key) const;
	// "at=8,16" is one point, "at=[8,16 24,16]" are two. Each must have so many numbers.
	std::vector<std::vector<float>> GetPoints(std::string_view key, size_t count) const;
	// One number for each level, the last one also for those after it.
	std::vector<int> GetLevels(std::string_view key) const;

	// Complains about the first thing that nobody has asked for.
	void Finish() const;
	[[noreturn]] void Fail(const std::string& problem) const;

private:
	struct Value {
		std::string key; // empty: a single word
		std::vector<std::string> items;
		mutable bool isRead = false;
	};

	void ReadValues(std::string_view text);
	std::vector<Value>::iterator FindName();
	std::vector<float> ReadNumbers(const std::string& text) const;

	std::string place; // "kitchen.txt:12"
	std::vector<Value> values;
};
