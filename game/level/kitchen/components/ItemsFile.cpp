#include "game/level/kitchen/components/ItemsFile.h"

#include <algorithm>

bool ComponentData::Validate(const ComponentData& data) {
	auto isEmpty = [](const std::string& text) { return text.empty(); };
	return data.types.size() == data.datas.size() && std::ranges::none_of(data.types, isEmpty) && std::ranges::none_of(data.datas, isEmpty);
}
