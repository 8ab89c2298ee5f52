#pragma once

#include "engine/core/Component.h"
#include "game/contests/TableTrophy.h"

class Json;
class TrophyItem;

// A shelf of the cabinet of trophies.
class ListItemTrophy : public Component {
public:
	static constexpr int CELLS = 3;
	// The trophies that stand there, and how many of each the player has.
	void Init(const std::vector<ModelTrophy>& trophies, int shelf, const Json& won);

private:
	std::vector<Ref<TrophyItem>> _listTrophy;
	COMPONENT(ListItemTrophy, Component, _listTrophy)
};
