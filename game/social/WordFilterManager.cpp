#include "game/social/WordFilterManager.h"

#include <algorithm>

void WordFilterManager::Init() {
	listFilterSources = WordFilter::GetSources();
	for (const TableBadWords::Source& source : listFilterSources) {
		if (std::ranges::count(listFilterWords, source.name) == 0) {
			listFilterWords.push_back(source.name);
		}
	}
}

std::string WordFilterManager::Replace(const std::string& text) {
	return WordFilter::ReplaceAll(text, BadwordManager | DomManager | CapsManager | PuncManager, listFilterWords);
}
