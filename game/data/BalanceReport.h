#pragma once

#include "game/data/AnalyticDatas.h"

// Adds to an analytics event what every change of coins, gems and boosters tells: the numbers, and where the player was.
void AddBalanceChange(AnalyticDatas& datas, int change, int before, int after);
