#pragma once

#include "game/data/ConfigText.h"
#include "game/data/GameRewards.h"

// The pack of coins that one restaurant offers.
struct CoinPackCfg {
	int resId = 0;
	std::string resIcon; // sprites of the offers' atlas
	std::string dishIcon;
	std::string coinIcon;
	float dishPosX = 0;
	float dishPosY = 0;
	GameRewards rewards;
	RECORD(resId, resIcon, dishIcon, coinIcon, dishPosX, dishPosY, rewards)
};

// When restaurants offer coins, and how many.
class TableCoinPack {
	CONFIG_TABLE(TableCoinPack, "table_coin_pack.json")
	int coinPackCountDown = 3600; // seconds after the player has closed it without buying
	int coinPackMinLevel = 1;     // offered between these levels
	int coinPackMaxLevel = 20;
	std::vector<CoinPackCfg> coinPackCfg;
	RECORD(coinPackCountDown, coinPackMinLevel, coinPackMaxLevel, coinPackCfg)
};
