#include "engine/device/Device.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/DataManager.h"
#include "game/data/GameUtils.Restaurants.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/SceneName.h"
#include "game/data/TableBooster.h"

// --- restaurants and rewards ---

int GameUtils::GetFirstRestaurantId() {
	return APIItemMapSupport::ListIdMap.empty() ? 1 : APIItemMapSupport::ListIdMap.front();
}

void GameUtils::MinusCoinRes(int resId, int delta, const AnalyticDatas& analyticDatas, bool raiseEvent) {
	DataManager::Instance()->MinusRestaurantCoins(GetRewardRestaurant(resId), delta, analyticDatas, raiseEvent);
}

bool GameUtils::IsEnoughCoins(int resId, int quantity) {
	return DataManager::Instance()->GetRestaurantCoins(GetRewardRestaurant(resId)) >= quantity;
}

AnalyticDatas GameUtils::GetAnalyticDatas(const GameRewardItem&, const std::string&) {
	return {};
}

// --- rules ---

bool GameUtils::IsReplayLevel(int resId, int levelId) {
	return IsCompletedLevel(resId, levelId);
}

bool GameUtils::InSceneStartGame() {
	return GetCurrentScene() == SceneName::SCENE_START_GAME;
}

bool GameUtils::IsIphoneX() {
	return !IsScreenIpad();
}

bool GameUtils::IPhoneX() {
	Vector2 screen = Device::GetScreenSize();
	Rect safe = Device::GetSafeArea();
	return safe.width != screen.x || safe.height != screen.y;
}

LevelConfigure GameUtils::GetBoosterUnlockLevel(BOOST_TYPE type) {
	const BoosterItemCfg* booster = GetBoosterItemCfg(type);
	return booster ? LevelConfigure(booster->unlockRes, booster->unlockLvl, 1) : LevelConfigure(1, 0, 1);
}
