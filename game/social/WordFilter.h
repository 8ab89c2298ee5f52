#pragma once

#include "game/social/TableBadWords.h"

#include <string>
#include <vector>

// Takes out of a text what doesn't belong into a friendly chat. The meaning stays, and so does everything else.
class WordFilter {
public:
	// What it looks for; several together with "|".
	enum Kind {
		WORDS = 1,    // bad ones become stars, also with "4" for "a" or "é" for "e"
		DOMAINS = 2,  // addresses of pages
		CAPITALS = 4, // a word that shouts becomes a usual one
		MARKS = 8,    // "!!!!!!!!" becomes "!!!"
	};
	// The lists of words there are.
	static std::vector<TableBadWords::Source> GetSources();
	// Bad words are those of the sources with these names.
	static std::string ReplaceAll(const std::string& text, int kinds, const std::vector<std::string>& sources);
};
