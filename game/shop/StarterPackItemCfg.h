#pragma once

#include "game/data/GameRewards.h"

#include <optional>

// A pack that is offered once for a restaurant.
struct StarterPackItemCfg {
	int id = 0;
	std::string name; // the text key of its title
	int resId = 0;
	int type = 0; // 0: normal, 2: super
	std::string resIcon;
	std::string dishIcon;
	float dishPosX = 0;
	float dishPosY = 0;
	std::string productId;
	std::optional<GameRewards> rewards;
	std::optional<GameRewards> rewards_new;
	float price = 0;
	RECORD(id, name, resId, type, resIcon, dishIcon, dishPosX, dishPosY, productId, rewards, rewards_new, price)

	// --- nothing calls these yet ---
	StarterPackItemCfg CloneObject() const { return *this; }
};
