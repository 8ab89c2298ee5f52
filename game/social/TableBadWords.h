#pragma once

#include "game/data/ConfigText.h"

// Words that players shouldn't write to each other, by language. "word*" stands for all that begin like it.
class TableBadWords {
	CONFIG_TABLE(TableBadWords, "table_bad_words.json")

	struct Source {
		std::string name; // the language
		std::vector<std::string> words;
		RECORD(name, words)
	};
	std::vector<Source> sources;
};
