#pragma once

#include "engine/core/Component.h"

#include <vector>

class NaviItem;

// A row of the restaurant list. Behind the last restaurant stands the card of the one to come, and empty places fill the rest.
class NaviItemRow : public Component {
public:
	std::vector<Ref<NaviItem>> naviItems;

	// The restaurants from this index on.
	void InitData(int first);

private:
	Ref<Node> comingSoonItem;
	std::vector<Ref<Node>> paddingItem;

	COMPONENT(NaviItemRow, Component, naviItems, comingSoonItem, paddingItem)
};
