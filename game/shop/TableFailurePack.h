#pragma once

#include "game/data/BOOST_TYPE.h"
#include "game/data/ConfigText.h"
#include "game/data/GameRewards.h"
#include "game/level/PREVIOUS_GAMEPLAY_STATE.h"

// The pack of a booster that helps against one way of losing. Times are seconds.
struct StarterPackFailModel {
	std::string name; // for reports
	BOOST_TYPE packageType = BOOST_TYPE::MONEY_MAKER;
	std::vector<PREVIOUS_GAMEPLAY_STATE> reasonLose;
	int loseTime = 0; // levels lost that way before it is offered
	int duration = 0;
	int resetNewDay = 0;      // the rest after it was offered in vain
	int coolDownPurchase = 0; // and after it was taken
	int sale = 0; // percent, as the popup shows it
	GameRewards rewards; // the popup shows the first line
	RECORD(name, packageType, reasonLose, loseTime, duration, resetNewDay, coolDownPurchase, sale, rewards)
};

class TableFailurePack {
	CONFIG_TABLE(TableFailurePack, "table_failure_pack.json")
	std::vector<StarterPackFailModel> configs;
};
