#pragma once

#include "engine/core/Component.h"

#include <vector>

class LevelItem;

// A row of the level list.
class RowLevel : public Component {
public:
	std::vector<Ref<LevelItem>> _listLevel; // from left to right

	COMPONENT(RowLevel, Component, _listLevel)
};
