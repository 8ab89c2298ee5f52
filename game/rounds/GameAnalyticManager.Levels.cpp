#include "engine/core/OfRun.h"
#include "engine/core/Time.h"
#include "engine/values/Strings.h"
#include "game/analytics/FirebaseController.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/contests/APIEventManager.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/DataCurrency.h"
#include "game/data/DataManager.h"
#include "game/data/GameUtils.Rules.h"
#include "game/level/GameplayDataManager.h"
#include "game/level/GameplayManager.h"
#include "game/seasons/SpecialEventManager.h"

#include <map>

using Gameplay::GameplayManager;

// --- boosters ---

static OfRun<std::map<BOOST_TYPE, int>> BoostUseGamePlay;

void GameAnalyticManager::CountUseBoostGamePlay(BOOST_TYPE type) {
	BoostUseGamePlay[type]++;
}

int GameAnalyticManager::GetBoostUsing(BOOST_TYPE type) {
	auto count = BoostUseGamePlay.find(type);
	return count == BoostUseGamePlay.end() ? 0 : count->second;
}

void GameAnalyticManager::ResetSessionGameplay() {
	BoostUseGamePlay.clear();
}

void GameAnalyticManager::SetUseBoostInLocation() {
	useBoostInLocation = GetTrackingLocation();
}

std::string GameAnalyticManager::GetTrackingLocation() {
	return GameUtils::InSceneGamePlay() ? "GAMEPLAY" : "MAP";
}

void GameAnalyticManager::SetBoostChangeLocation(CURRENCY_CHANGE_LOCATION location) {
	boostChangeLocation = location;
}

static void SetStockProperty(const char* name, const char* separator, std::initializer_list<BOOST_TYPE> types) {
	std::vector<std::string> counts;
	for (BOOST_TYPE type : types) {
		counts.push_back(std::to_string(DataManager::GetDataCurrency()->GetBooster(type)));
	}
	FirebaseController::SetUserProperty(name, Strings::Join(counts, separator));
}

void GameAnalyticManager::SetBoostProperty() {
	using enum BOOST_TYPE;
	SetStockProperty("pre_game_b", "-", {MONEY_MAKER, TEFLON, FLASH_FRY, HAPPY_HAND, COMBO});
	SetStockProperty("in_game_b", "-", {LOLLIPOP, HAPPY_HOUR, GROCERIES});
	SetStockProperty("post_game_b", "-", {NSC, NMC, NMT});
	SetStockProperty("BOOST", ",", {FLASH_FRY, GROCERIES, HAPPY_HOUR, LOLLIPOP, MONEY_MAKER, TEFLON, COMBO, HAPPY_HAND, NMT, NMC, NSC});
}

// --- levels ---

static int IsUsing(BOOST_TYPE type) {
	return GameplayManager::Instance()->IsUsingBoost(type) ? 1 : 0;
}

void GameAnalyticManager::TrackingLevelStart() {
	int rest = GameplayManager::CurrentRestaurant;
	int level = GameplayManager::CurrentLevel;
	int tier = GameplayManager::CurrentClass;
	DataManager* data = DataManager::Instance();
	const Gameplay::GameplayDataRow* row = Gameplay::GameplayDataManager::Instance()->GetCurrentGameplayDataRow();
	TrackEventNew("GamePlayStart", {
		{"current_lvl", GetLevelFormat(rest, tier, level)},
		{"level", GetLevelParamFormat()},
		{"teflon", IsUsing(BOOST_TYPE::TEFLON)},
		{"money_maker", IsUsing(BOOST_TYPE::MONEY_MAKER)},
		{"flash_fry", IsUsing(BOOST_TYPE::FLASH_FRY)},
		{"rest_coin", data->GetRestaurantCoins(rest)},
		{"target_value", row ? row->winScore : 0},
		{"target_type", row ? row->isFinish : 0},
		{"is_key_lvl", APIItemMapSupport::CheckLevelHasKey(rest, level, tier) ? "1" : "0"},
		{"total_key", APIItemMapSupport::GetKeyRequireToUnlockRest(rest)},
		{"current_key", data->GetRestaurantKeys(rest)},
		{"db_version", GetCurrentGamePlayDBVersion()},
		{"level_db", GetLevelDB()},
	});
}

// --- events ---

void GameAnalyticManager::TrackingEndlessStart() {
	int rest = GameplayManager::CurrentRestaurant;
	TrackEvent("EndlessStart", {
		{"event_id", APIEventManager::GetEventId()},
		{"rest_id", rest},
		{"teflon", IsUsing(BOOST_TYPE::TEFLON)},
		{"money_maker", IsUsing(BOOST_TYPE::MONEY_MAKER)},
		{"flash_fry", IsUsing(BOOST_TYPE::FLASH_FRY)},
		{"combo", IsUsing(BOOST_TYPE::COMBO)},
		{"rest_coin", DataManager::Instance()->GetRestaurantCoins(rest)},
		{"level", GetLastLevelPlayed()},
	});
}

void GameAnalyticManager::TrackingEventPlay(int points) {
	int rest = GameplayManager::CurrentRestaurant;
	const Gameplay::GameplayDataRowEndless* step = Gameplay::GameplayDataManager::Instance()->GetCurrentGameplayDataRowEndless();
	TrackEvent("EventPlay", {
		{"event_id", APIEventManager::GetEventId()},
		{"rest_id", rest},
		{"point", points},
		{"flash_fry", GetBoostUsing(BOOST_TYPE::FLASH_FRY)},
		{"double_coin", GetBoostUsing(BOOST_TYPE::MONEY_MAKER)},
		{"teflon", GetBoostUsing(BOOST_TYPE::TEFLON)},
		{"happy_hour", GetBoostUsing(BOOST_TYPE::HAPPY_HOUR)},
		{"lollipop", GetBoostUsing(BOOST_TYPE::LOLLIPOP)},
		{"groceries", GetBoostUsing(BOOST_TYPE::GROCERIES)},
		{"combo", GetBoostUsing(BOOST_TYPE::COMBO)},
		{"happy_hand", GetBoostUsing(BOOST_TYPE::HAPPY_HAND)},
		{"rest_coin", DataManager::Instance()->GetRestaurantCoins(rest)},
		{"level", GetLastLevelPlayed()},
		{"stage", step ? step->Level : 0},
		{"score", std::to_string(GameplayManager::Coin)},
		{"playtime", int(Time::real - APIEventManager::timeStartPlay)},
	});
}

void GameAnalyticManager::TrackingEventPlayBirthday() {
	const auto& event = EventSP::SpecialEventManager::eventData;
	TrackEvent("FoodEventPlay", {{"event_id", event ? event->event_id : 0}, {"rest_id", GameplayManager::CurrentRestaurant}});
}
