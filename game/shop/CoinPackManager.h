#pragma once

#include "engine/values/DateTime.h"
#include "game/shop/TableCoinPack.h"

#include <optional>

// The pack of coins that a restaurant offers between two of its levels, once a day. Nothing offers it yet.
class CoinPackManager {
public:
	// Nothing when the restaurant has none, or an empty one.
	static std::optional<CoinPackCfg> FindData(int resId);

	// --- the time that runs once the player has closed it without taking it ---
	static DateTime GetTimer(int resId);
	static bool IsCountDownAvailable(int resId);
	static void SetTimer(int resId);

	// Notes that it was closed, or taken, today.
	static void SetShowTime(int resId);
	static void OnBuy(int resId);
	// Forgets when it was offered.
	static void Reset(int resId);

	// --- nothing calls these yet ---
	static bool IsEnable();
	static bool IsUnLock(int resId);
	static bool IsPassedMaxLevel(int resId);
	static bool IsShownInDay(int resId);
	static bool CanAutoPopupCoinPack(int resId);
	static bool CanShowCoinPackBtn(int resId);
	static std::string GetShowTime(int resId); // the last day on which it was closed, or taken; empty: none
};
