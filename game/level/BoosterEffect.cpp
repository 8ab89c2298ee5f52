#include "game/level/BoosterEffect.h"

#include "game/level/APIManager.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/customers/CustomersManager.h"
#include "game/level/hud/UIManager.h"
#include "game/level/kitchen/RestaurantController.h"
#include "game/level/kitchen/components/ImageMeaningData.h"
#include "game/tutorials/TutorialManager.h"

#include <iterator>

using Gameplay::CustomersManager;
using Gameplay::GameplayManager;
using Gameplay::RestaurantController;
using Use = BoosterEffect::Use;

// --- what they need ---

static void ShowIcons(IMAGE_MEANING_TYPE type, bool active) {
	if (RestaurantController* kitchen = RestaurantController::Instance()) { // in tests a level may run without one
		kitchen->PerformBoostIcons(type, active);
	}
}

static void UpdateSpeeds() {
	if (RestaurantController* kitchen = RestaurantController::Instance()) {
		kitchen->UpdateTimescalesDurationsFrom_BoostTime(true);
	}
}

// While a lesson runs, boosters cost nothing.
static void TakeOne(BOOST_TYPE type) {
	if (!Gameplay::TutorialManager::HasTutorial) {
		Gameplay::APIManager::Instance()->MinusBoost(type);
	}
}

static void HideGauges() {
	if (RestaurantController* kitchen = RestaurantController::Instance()) {
		kitchen->CheckAndHideAllTimersWhenUsingBoostNoBurnt();
	}
}

static void ShowGauges() {
	if (RestaurantController* kitchen = RestaurantController::Instance()) {
		kitchen->ShowTimersOfFoodThatBurnsAgain();
	}
}

static void QuickenCombos(const Use& use) {
	if (use.isLate) {
		GameplayManager::Instance()->UI()->UpdateBoostCombo(true);
		GameplayManager::Instance()->ConvertComboToBoostFromPause();
	}
}

static void ShowHand(const Use& use) {
	if (use.isLate) {
		GameplayManager::Instance()->UI()->UpdateHappyHand(true);
	}
}

static bool IsHappyHour() {
	return GameplayManager::Instance()->IsUsingBoost_HappyHour();
}

// --- the rows ---

static constexpr BoosterEffect effects[] = {
	{.type = BOOST_TYPE::MONEY_MAKER,
		.start = [](const Use&) { ShowIcons(IMAGE_MEANING_TYPE::IS_DOUBLE_COIN_ICON, true); },
		.end = [] { ShowIcons(IMAGE_MEANING_TYPE::IS_DOUBLE_COIN_ICON, false); }},
	{.type = BOOST_TYPE::TEFLON,
		.start = [](const Use&) { HideGauges(); ShowIcons(IMAGE_MEANING_TYPE::IS_NO_BURNT_ICON, true); },
		.end = [] { ShowIcons(IMAGE_MEANING_TYPE::IS_NO_BURNT_ICON, false); ShowGauges(); }},
	{.type = BOOST_TYPE::FLASH_FRY, .start = [](const Use&) { UpdateSpeeds(); }, .end = UpdateSpeeds},
	{.type = BOOST_TYPE::LOLLIPOP,
		.start = [](const Use&) { TakeOne(BOOST_TYPE::LOLLIPOP); CustomersManager::Instance()->GiveLollipop(); },
		.isOfUse = [] { return !IsHappyHour() && CustomersManager::Instance()->HasUseForLollipop(); }},
	{.type = BOOST_TYPE::HAPPY_HOUR,
		.start = [](const Use&) { GameplayManager::Instance()->StartHappyHour(); TakeOne(BOOST_TYPE::HAPPY_HOUR); },
		.isRunning = IsHappyHour,
		.countSeconds = [] { return Gameplay::ConfigsManager::Instance()->GetRushHourBoostTime(); }},
	{.type = BOOST_TYPE::GROCERIES,
		.start = [](const Use& use) { TakeOne(BOOST_TYPE::GROCERIES); CustomersManager::Instance()->GiveGroceries(use.isLesson); },
		.isOfUse = [] { return CustomersManager::Instance()->HasBubbleActiveAndNotCompleted(); }},
	{.type = BOOST_TYPE::NMT},
	{.type = BOOST_TYPE::NMC},
	{.type = BOOST_TYPE::COMBO, .start = QuickenCombos, .end = [] { GameplayManager::Instance()->UI()->UpdateBoostCombo(false); }},
	{.type = BOOST_TYPE::HAPPY_HAND, .start = ShowHand, .end = [] { GameplayManager::Instance()->UI()->UpdateHappyHand(false); }},
	{.type = BOOST_TYPE::NSC},
};
static_assert(std::size(effects) == size_t(BOOST_TYPE::BOOST_TYPE_COUNT), "Each BOOST_TYPE needs a row here, in the same order");

const BoosterEffect& BoosterEffect::Find(BOOST_TYPE type) {
	static constexpr BoosterEffect none{};
	return type >= BOOST_TYPE() && type < BOOST_TYPE::BOOST_TYPE_COUNT ? effects[int(type)] : none;
}
