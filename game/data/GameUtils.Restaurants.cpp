#include "game/data/GameUtils.Restaurants.h"

#include "engine/values/Random.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/BOOST_TYPE.h"
#include "game/data/Booster.h"
#include "game/data/DataManager.h"
#include "game/data/DataRestaurant.h"
#include "game/data/DataUpgrade.h"
#include "game/data/PlayedLevel.h"
#include "game/data/ResourceManager.h"
#include "game/data/TableUpgrade.h"

#include <algorithm>

// --- restaurants and coins ---

std::shared_ptr<DataRestaurant> GameUtils::GetDataRest(int rest_id) {
	return DataManager::Instance()->GetDataRes(rest_id);
}

// Coins without a restaurant go to the newest one, too, or they would be lost. The newest is the last that can be played: one that
// is only unlocked may still have to be downloaded.
int GameUtils::GetRewardRestaurant(int resId) {
	constexpr int newest = -1;
	constexpr int current = -2;
	if (resId == newest || resId == 0) {
		return std::max(APIItemMapSupport::GetMapToScroll(), 1);
	}
	return resId == current ? PlayedLevel::CurrentRestaurant : resId;
}

void GameUtils::AddCoinToResId(int quantity, const AnalyticDatas& analyticDatas, bool updateImmediately) {
	AddResCoins(-1, quantity, analyticDatas, updateImmediately);
}

void GameUtils::AddResCoins(int resId, int delta, const AnalyticDatas& analyticDatas, bool raiseEvent) {
	DataManager::Instance()->AddRestaurantCoins(GetRewardRestaurant(resId), delta, analyticDatas, raiseEvent);
}

// --- upgrades ---

// The upgrade items that players see, each once.
static std::vector<int> GetVisibleItems(int resId) {
	std::vector<int> ids;
	for (const UpgradeData& row : TableUpgrade::GetRows(resId)) {
		if (row.hide != 1 && std::find(ids.begin(), ids.end(), row.id) == ids.end()) {
			ids.push_back(row.id);
		}
	}
	return ids;
}

int GameUtils::GetMaxLevelUpgrade(int resId, int id) {
	int highest = -1;
	for (const UpgradeData& row : TableUpgrade::GetRows(resId)) {
		if (row.id == id) {
			highest = std::max(highest, row.level);
		}
	}
	return highest;
}

bool GameUtils::IsFullUpgrade(int resId) {
	if (!TableUpgrade::GetAllUpgradeDataByResId(resId)) {
		return false;
	}
	std::vector<int> ids = GetVisibleItems(resId);
	return std::all_of(ids.begin(), ids.end(),
		[resId](int id) { return DataManager::Instance()->GetItemUpgradeData(resId, id) >= GameUtils::GetMaxLevelUpgrade(resId, id); });
}

int GameUtils::GetUpgradeableCount(int resId) {
	const std::vector<UpgradeData>& rows = TableUpgrade::GetRows(resId);
	int steps = 0;
	for (int id : GetVisibleItems(resId)) {
		steps += int(std::count_if(rows.begin(), rows.end(), [id](const UpgradeData& row) { return row.id == id; })) - 1;
	}
	return steps;
}

int GameUtils::UpgradeFullStepCount(int resId) {
	return TableUpgrade::GetAllUpgradeDataByResId(resId) ? GetUpgradeableCount(resId) : 1000;
}

static int CountSteps(const ModelUpgradeData& record) {
	if (record.lvl <= 1) {
		return 0;
	}
	bool isDelivered = record.forcedv == 1 || record.claimdv == 1 || !record.timedv || record.timedv->empty();
	if (isDelivered) {
		return record.lvl - 1;
	}
	return record.lvl == 3 ? 1 : 0; // the step to the third and last level is on its way, the one to the second was delivered
}

int GameUtils::UpgradeMadeCount(int resId) {
	std::shared_ptr<DataRestaurant> restaurant = GetDataRest(resId);
	int steps = 0;
	for (int id : GetVisibleItems(resId)) {
		steps += CountSteps(restaurant->dataUpgrade->GetUpgradeData(id));
	}
	return steps;
}

int GameUtils::GetUnlockDish(int resId, int levelId) {
	for (const UpgradeData& row : TableUpgrade::GetRows(resId)) {
		if (row.unlockAt == levelId && row.unlockAt != 1) {
			return row.id;
		}
	}
	return -1;
}

// --- rewards ---

const GameRewardItem* GameUtils::FindGameRewardItem(const std::vector<GameRewardItem>& list, REWARD_TYPE type) {
	auto line = std::find_if(list.begin(), list.end(), [type](const GameRewardItem& line) { return line.type == type; });
	return line == list.end() ? nullptr : &*line;
}

GameRewards GameUtils::RandomByWeight(const GameRewards& rewards) {
	int drawn = Random::Range(0, 100);
	int sum = 0;
	for (const GameRewardItem& line : rewards.config) {
		sum += line.weight;
		if (drawn < sum) {
			return {{line}};
		}
	}
	return {};
}

// For requests in a team, where players ask only for the first six.
std::string GameUtils::GetBoostImg(BOOST_TYPE type) {
	const Booster* booster = Booster::Find(type);
	return booster && type <= BOOST_TYPE::GROCERIES ? booster->picture : "";
}

static std::string GetCoinName(int resId) {
	return ResourceManager::GetCoinName(GameUtils::GetRewardRestaurant(resId));
}

std::string GameUtils::GetRewardIcon(const GameRewardItem& item) {
	return item.icon == "coin" ? GetCoinName(item.resId) : item.icon;
}

std::string GameUtils::GetGameRewardItemSpriteName(const GameRewardItem& item) {
	if (const Booster* booster = Booster::Find(item.type)) {
		return item.type == booster->reward ? booster->picture : booster->freePicture;
	}
	switch (item.type) {
		case REWARD_TYPE::COIN: return GetCoinName(item.resId);
		case REWARD_TYPE::GEM: return "Gem";
		case REWARD_TYPE::HEART: return "unlimit-heart";
		case REWARD_TYPE::HEART_ONE: return "img_heart";
		case REWARD_TYPE::KEY: return "key";
		case REWARD_TYPE::WORLD_TOUR_UNLIMIT_HEART: return "unlimit-heart-wt";
		case REWARD_TYPE::STAR: return "star";
		default: return {};
	}
}

std::string GameUtils::GetGameRewardItemSpriteName2(const GameRewardItem& item) {
	return item.type == REWARD_TYPE::LOLLIPOP ? "iconLollipop" : GetGameRewardItemSpriteName(item);
}

std::string GameUtils::GetSmallItemName(const GameRewardItem& item) {
	const Booster* booster = Booster::Find(item.type);
	bool hasSmall = booster ? booster->hasSmallPicture && item.type == booster->reward : item.type == REWARD_TYPE::GEM;
	return GetGameRewardItemSpriteName(item) + (hasSmall ? "_s" : "");
}
