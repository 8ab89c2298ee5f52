#include "game/economy/GameUtils.Rewards.h"

#include "game/data/DataCurrency.h"
#include "game/data/DataManager.h"
#include "game/data/DataManagerEvent.h"
#include "game/economy/HeartController.h"
#include "game/foundation/EventManager.h"
#include "game/level/GameplayManager.h"
#include "game/tour/WorldTourHeartController.h"

#include <optional>

// The booster that a line counts, or gives for a time.
static std::optional<BOOST_TYPE> GetBooster(REWARD_TYPE type) {
	switch (type) {
	case REWARD_TYPE::MONEY_MAKER:
	case REWARD_TYPE::MONEY_MAKER_UNLIMIT:
		return BOOST_TYPE::MONEY_MAKER;
	case REWARD_TYPE::TELFON:
	case REWARD_TYPE::TELFON_UNLIMIT:
		return BOOST_TYPE::TEFLON;
	case REWARD_TYPE::FLASH_FRY:
	case REWARD_TYPE::FLASH_FRY_UNLIMIT:
		return BOOST_TYPE::FLASH_FRY;
	case REWARD_TYPE::LOLLIPOP:
		return BOOST_TYPE::LOLLIPOP;
	case REWARD_TYPE::HAPPY_HOUR:
		return BOOST_TYPE::HAPPY_HOUR;
	case REWARD_TYPE::GROCERIES:
		return BOOST_TYPE::GROCERIES;
	case REWARD_TYPE::NMT:
		return BOOST_TYPE::NMT;
	case REWARD_TYPE::NMC:
		return BOOST_TYPE::NMC;
	case REWARD_TYPE::COMBO:
	case REWARD_TYPE::COMBO_UNLIMIT:
		return BOOST_TYPE::COMBO;
	case REWARD_TYPE::HAPPY_HAND:
	case REWARD_TYPE::HELPING_HAND_UNLIMIT:
		return BOOST_TYPE::HAPPY_HAND;
	case REWARD_TYPE::NSC:
		return BOOST_TYPE::NSC;
	default:
		return {};
	}
}

// One that names none means the newest: its coins would be lost.
int GameUtils::GetRewardRestaurant(int resId) {
	constexpr int newest = -1;
	constexpr int current = -2;
	if (resId == newest || resId == 0) {
		return DataManager::Instance()->GetNewestResId();
	}
	return resId == current ? Gameplay::GameplayManager::CurrentRestaurant : resId;
}

void GameUtils::SaveGameRewards(const GameRewards& rewards, bool updateImmediately, const AnalyticDatas& analyticDatas,
	CURRENCY_CHANGE_TYPE currencyChangeType) {
	SaveListGameRewardItem(rewards.config, updateImmediately, analyticDatas, currencyChangeType);
}

void GameUtils::SaveListGameRewardItem(const std::vector<GameRewardItem>& rewards, bool updateImmediately, const AnalyticDatas& analyticDatas,
	CURRENCY_CHANGE_TYPE currencyChangeType) {
	for (const GameRewardItem& reward : rewards) {
		if (reward.quantity > 0) {
			SaveGameRewardItem(reward, updateImmediately, analyticDatas, currencyChangeType);
		}
	}
	if (updateImmediately) {
		DataManagerEvent::RaiseCurrencyEvents(DATA_CURRENCY::GEMS, 0);
	}
}

void GameUtils::SaveGameRewardItem(const GameRewardItem& reward, bool updateImmediately, const AnalyticDatas& analyticDatas,
	CURRENCY_CHANGE_TYPE currencyChangeType) {
	DataCurrency* wallet = DataManager::GetDataCurrency();
	std::optional<BOOST_TYPE> booster = GetBooster(reward.type);
	if (booster && reward.IsUnlimitBoost()) {
		wallet->AddBoosterUnlimit(*booster, reward.quantity, analyticDatas, currencyChangeType);
	} else if (booster) {
		wallet->AddBooster(*booster, reward.quantity, analyticDatas, currencyChangeType);
	} else if (reward.type == REWARD_TYPE::COIN) {
		DataManager::Instance()->AddRestaurantCoins(GetRewardRestaurant(reward.resId), reward.quantity, analyticDatas, updateImmediately);
	} else if (reward.type == REWARD_TYPE::GEM) {
		wallet->AddGem(reward.quantity, analyticDatas, updateImmediately);
	} else if (reward.type == REWARD_TYPE::HEART) {
		HeartController::AddTimeSecondsInfinity(reward.quantity);
		EventManager::RaiseOnUnlimitHeartChangeEvent();
	} else if (reward.type == REWARD_TYPE::HEART_ONE) {
		HeartController::AddHeart(reward.quantity);
	} else if (reward.type == REWARD_TYPE::WORLD_TOUR_UNLIMIT_HEART) {
		WorldTourHeartController::AddTimeSecondsInfinity(reward.quantity);
	}
}

void GameUtils::SaveForceGameRewards(const GameRewards& rewards, bool updateImmediately, const AnalyticDatas& analyticDatas) {
	for (const GameRewardItem& reward : rewards.config) {
		if (reward.quantity >= 0) {
			SaveForceGameRewardItem(reward, updateImmediately, analyticDatas);
		}
	}
	if (updateImmediately) {
		DataManagerEvent::RaiseCurrencyEvents(DATA_CURRENCY::GEMS, 0);
	}
}

void GameUtils::SaveForceGameRewardItem(const GameRewardItem& reward, bool updateImmediately, const AnalyticDatas& analyticDatas) {
	DataCurrency* wallet = DataManager::GetDataCurrency();
	std::optional<BOOST_TYPE> booster = GetBooster(reward.type);
	if (booster && reward.IsUnlimitBoost()) {
		wallet->SetBoosterUnlimit(*booster, reward.quantity, analyticDatas);
	} else if (booster) {
		wallet->SetBooster(*booster, reward.quantity, analyticDatas);
	} else if (reward.type == REWARD_TYPE::COIN) {
		DataManager::Instance()->SetRestaurantCoins(GetRewardRestaurant(reward.resId), reward.quantity, analyticDatas, updateImmediately);
	} else if (reward.type == REWARD_TYPE::GEM) {
		wallet->SetGem(reward.quantity, analyticDatas);
	} else if (reward.type == REWARD_TYPE::HEART) {
		HeartController::SetTimeInfinity(reward.quantity);
	} else if (reward.type == REWARD_TYPE::HEART_ONE) {
		HeartController::SetNumHeart(reward.quantity);
	} else if (reward.type == REWARD_TYPE::WORLD_TOUR_UNLIMIT_HEART) {
		WorldTourHeartController::SetTimeInfinity(reward.quantity);
	}
}
