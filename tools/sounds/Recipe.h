#pragma once

#include <array>
#include <filesystem>
#include <map>
#include <string>
#include <vector>

// "A4" is 69, as in MIDI; "F#5" and "Bb3" are written like that, too.
int ReadNote(const std::string& name);
double GetHertz(double note);

std::vector<std::string> Split(const std::string& text, char by);
std::vector<std::string> SplitWords(const std::string& text);

// The "key=value" words of a recipe. Where a number belongs, a note stands for its frequency.
class Options {
public:
	void Set(const std::string& key, const std::string& value);
	// Takes over what it doesn't say itself.
	void AddMissing(const Options& others);

	bool Has(const std::string& key) const { return values.contains(key); }
	std::string GetText(const std::string& key, const std::string& missing = "") const;
	double GetNumber(const std::string& key, double missing) const;
	std::vector<double> GetList(const std::string& key, const std::vector<double>& missing = {}) const;
	// "400>900" is a way from one to the other, "400" stays there.
	std::array<double, 2> GetWay(const std::string& key, double missing) const;

	static double ReadNumber(const std::string& text);

private:
	std::map<std::string, std::string> values;
};

// kind key=value word : score
struct RecipeLine {
	std::string kind;
	Options options;
	std::vector<std::string> words;
	std::string score;
};

// What stands below "[Name key=value]".
struct Recipe {
	std::string name;
	Options options;
	std::vector<RecipeLine> lines;

	// A line that begins with "|" continues the score above it, "//" begins a comment.
	static std::vector<Recipe> ReadFile(const std::filesystem::path& file);
};
