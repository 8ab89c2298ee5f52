#pragma once

#include "game/data/ConfigText.h"
#include "game/data/GameRewardItem.h"

// One spin of the prize wheel.
struct SpinWheelModel {
	int price = 0; // in coins of the restaurant
	std::vector<std::vector<GameRewardItem>> listRewardAll; // the wheel's slots; one that holds several rewards is a jackpot
	RECORD(price, listRewardAll)
};

// The spins that a restaurant offers, one after the other.
class TableSpinWheel {
	CONFIG_TABLE(TableSpinWheel, "table_spinwheel.json")
	std::vector<SpinWheelModel> configs;
};
