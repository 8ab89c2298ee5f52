#include "game/quests/WinningStreakManager.h"

#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"

#include <algorithm>

static const char* const WINS = "cw";
static const char* const SHOWN = "cpa"; // percent

static DataCommon& Store() {
	return *DataManager::GetDataModel()->common;
}

bool WinningStreakManager::EnableFeature() {
	GameConfigManager* configs = GameConfigManager::Instance();
	return configs && configs->tableGlobal && configs->tableGlobal->enableWinningStreak == 1;
}

int WinningStreakManager::GetNumTimeWinning() {
	return EnableFeature() ? Store().GetInt(WINS) : 0;
}

void WinningStreakManager::CountWinning() {
	if (EnableFeature()) {
		Store().SetInt(WINS, Store().GetInt(WINS) + 1);
	}
}

void WinningStreakManager::ResetStreak() {
	Store().SetInt(WINS, 0);
	Store().SetInt(SHOWN, 0);
}

// Rows stand for exactly so many wins; the last one also for all longer streaks.
static int GetCoinBonus(int wins) {
	if (!WinningStreakManager::EnableFeature()) {
		return 0;
	}
	const List<WinningStreakModel>& rows = GameConfigManager::Instance()->tableGlobal->winningStreakData;
	if (!rows.empty() && rows.back().winTime < wins) {
		return rows.back().coinBonus;
	}
	auto row = std::ranges::find(rows, wins, &WinningStreakModel::winTime);
	return row == rows.end() ? 0 : row->coinBonus;
}

int WinningStreakManager::GetCurrentCoinBonus() {
	return GetCoinBonus(GetNumTimeWinning());
}

int WinningStreakManager::GetNextCoinBonus() {
	return GetCoinBonus(GetNumTimeWinning() + 1);
}

int WinningStreakManager::GetNumCoinBonus(int coins) {
	coinGameWinBefore = coins;
	return int(int64_t(coins) * GetCurrentCoinBonus() / 100);
}

int WinningStreakManager::GetCoinBonusBefore() {
	return Store().GetInt(SHOWN);
}

void WinningStreakManager::SetKeyCountAnim(int percent) {
	Store().SetInt(SHOWN, percent);
}
