#pragma once

#include "game/social/WordFilter.h"

// Cleans what players write to each other, while they type and before it is sent.
class WordFilterManager {
public:
	static constexpr WordFilter::Kind BadwordManager = WordFilter::WORDS;
	static constexpr WordFilter::Kind DomManager = WordFilter::DOMAINS;
	static constexpr WordFilter::Kind CapsManager = WordFilter::CAPITALS;
	static constexpr WordFilter::Kind PuncManager = WordFilter::MARKS;

	static inline std::vector<TableBadWords::Source> listFilterSources;
	static inline std::vector<std::string> listFilterWords; // the sources' names, each once

	// Finds the lists of words, once the tables were read.
	static void Init();
	static std::string Replace(const std::string& text);
};
