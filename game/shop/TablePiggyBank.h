#pragma once

#include "game/data/ConfigText.h"
#include "game/data/LevelConfigure.h"

// A piggy bank. Amounts are gems, times seconds.
struct PiggyBankData {
	int id = 0;
	int type = 0;
	std::string name;      // for reports
	int unlockAmmount = 0; // from here on the player can have them
	int maxAmmount = 0;
	int addAmmount = 0; // for each level won
	int countDown = 0;
	int countDownMode = 0;    // 1: countDown begins when the bank is full, else when it can be opened
	int reactiveInterval = 0; // how long it stays away once it was emptied; 0: until the next restaurant opens
	int nextPackId = 0; // not the bank that follows: see GemPackManager::GetNextPackId
	int discount = 0;
	std::optional<LevelConfigure> unlockAt; // without it, never
	RECORD(id, type, name, unlockAmmount, maxAmmount, addAmmount, countDown, countDownMode, reactiveInterval, nextPackId, discount, unlockAt)
};

class TablePiggyBank {
	CONFIG_TABLE(TablePiggyBank, "table_piggy_bank.json")
	std::vector<PiggyBankData> configs;
};
