#include "game/shop/CoinPackManager.h"

#include "engine/values/Clock.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/DataManager.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/economy/UIUtils.Packs.h"
#include "game/shop/OfferTimes.h"

#include <algorithm>

static std::string GetTimerKey(int resId) {
	return "cp_timer_" + std::to_string(resId);
}

static std::string GetShownKey(int resId) {
	return "cp_s_time_" + std::to_string(resId);
}

std::optional<CoinPackCfg> CoinPackManager::FindData(int resId) {
	auto table = GameConfigManager::Get<TableCoinPack>();
	if (!table) {
		return {};
	}
	auto row = std::ranges::find(table->coinPackCfg, resId, &CoinPackCfg::resId);
	return row != table->coinPackCfg.end() && UIUtils::HasContent(row->rewards.config) ? std::optional(*row) : std::nullopt;
}

DateTime CoinPackManager::GetTimer(int resId) {
	auto table = GameConfigManager::Get<TableCoinPack>();
	return OfferTimes::Get(DataManager::GetCommon(), GetTimerKey(resId), table ? table->coinPackCountDown : INT_MAX).value_or(DateTime());
}

bool CoinPackManager::IsCountDownAvailable(int resId) {
	return GetTimer(resId) > Clock::Now();
}

void CoinPackManager::SetTimer(int resId) {
	if (auto table = GameConfigManager::Get<TableCoinPack>()) {
		OfferTimes::Set(DataManager::GetCommon(), GetTimerKey(resId), table->coinPackCountDown);
	}
}

void CoinPackManager::SetShowTime(int resId) {
	DataManager::GetCommon().SetString(GetShownKey(resId), OfferTimes::GetToday());
}

void CoinPackManager::OnBuy(int resId) {
	DataManager::GetCommon().SetString(GetTimerKey(resId), "");
	SetShowTime(resId);
}

void CoinPackManager::Reset(int resId) {
	DataManager::GetCommon().SetString(GetTimerKey(resId), "");
	DataManager::GetCommon().SetString(GetShownKey(resId), "");
}

// --- nothing calls these yet ---

bool CoinPackManager::IsEnable() {
	return GameConfigManager::GetGlobal().enableCoinPack == 1;
}

// True already before the level itself: the coins are for playing it.
static bool HasPassed(int resId, int TableCoinPack::* level) {
	auto table = GameConfigManager::Get<TableCoinPack>();
	return table && DataManager::Instance()->GetRestaurantLevels(resId) >= (*table).*level - 1;
}

bool CoinPackManager::IsUnLock(int resId) {
	return !APIItemMapSupport::IsFirstRest(resId) && HasPassed(resId, &TableCoinPack::coinPackMinLevel);
}

bool CoinPackManager::IsPassedMaxLevel(int resId) {
	return HasPassed(resId, &TableCoinPack::coinPackMaxLevel);
}

bool CoinPackManager::IsShownInDay(int resId) {
	return GetShowTime(resId) == OfferTimes::GetToday();
}

bool CoinPackManager::CanAutoPopupCoinPack(int resId) {
	return IsEnable() && IsUnLock(resId) && !IsShownInDay(resId) && !IsPassedMaxLevel(resId) && FindData(resId);
}

bool CoinPackManager::CanShowCoinPackBtn(int resId) {
	return IsEnable() && IsUnLock(resId) && IsCountDownAvailable(resId);
}

std::string CoinPackManager::GetShowTime(int resId) {
	return DataManager::GetCommon().GetString(GetShownKey(resId));
}
