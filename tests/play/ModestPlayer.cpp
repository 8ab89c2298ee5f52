#include "tests/play/ModestPlayer.h"

#include "engine/core/Node.h"
#include "engine/core/Time.h"
#include "engine/play/ScriptPlayer.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/UICamera.h"
#include "engine/values/Format.h"
#include "game/kitchen/HierachyItem.h"
#include "game/kitchen/RestaurantController.h"
#include "game/level/GameplayDataManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/customers/CustomersManager.h"
#include "game/results/WinFigures.h"

using Gameplay::GameplayManager;

namespace {
	// What lies on a plate, and which dish that is.
	const std::pair<const char*, const char*> BURGERS[] = {{"plain", "Burger"}, {"garden", "GardenBurger"}, {"cheese", "CheeseBurger"},
		{"deluxe", "DeluxeBurger"}, {"deluxeCheese", "DeluxeBurger"}};

	HierachyItem* Find(const std::string& item) {
		return Gameplay::RestaurantController::Instance()->TryGetHierachyItem(item);
	}

	int Count(const std::string& item, const std::string& state = {}) {
		return int(Find(item)->FindActives(true, state).size());
	}

	int GetScore() {
		GameplayManager* level = GameplayManager::Instance();
		return level->IsMode(MODE_GAMEPLAY::COIN) ? GameplayManager::Coin : level->IsMode(MODE_GAMEPLAY::SERVED_FOOD) ? GameplayManager::ServedFoodNumber
			: level->IsMode(MODE_GAMEPLAY::LIKE) ? GameplayManager::LikeNumber : GameplayManager::ServedCusNumber;
	}
}

Routine ModestPlayer::Play(LevelReport& report) {
	report = {};
	report.goal = Gameplay::GameplayDataManager::Instance()->GetCurrentGameplayDataRow()->winScore;
	const ScriptPlayer::Words waitForOffer = {"wait", "btnGiveUp"};
	const ScriptPlayer::Words giveUp = {"tap", "btnGiveUp"};
	double start = Time::now;
	double nextTouch = start + 1; // a look around first
	while (GameplayManager::LevelStarted) {
		if (ScriptPlayer::Find("btnGiveUp")) {
			co_await ScriptPlayer::Run(waitForOffer);
			co_await ScriptPlayer::Run(giveUp);
			co_await Until([] { return !GameplayManager::LevelStarted; });
			break;
		}
		report.score = GetScore();
		report.seconds = Time::now - start;
		Look(report);
		if (Time::now < nextTouch || !Act()) {
			co_await NextFrame();
			continue;
		}
		nextTouch = Time::now + pace;
		report.touches += Format("{0:0.00} {1}\n", report.seconds, touched);
		co_await RealSeconds(0.05);
		Pointer::Send(0, PointerPhase::Up, finger);
		co_await NextFrame();
	}
	report.end = GameplayManager::PreviousGameplayState;
	report.isWon = report.end == PREVIOUS_GAMEPLAY_STATE::WON;
	report.waiting /= float(report.seconds);
	report.coins = GameplayManager::Coin;
	report.combo = GameplayManager::CoinByCombo;
	WinFigures figures = WinFigures::Count(WinFigures::FindGoal(), Gameplay::GameplayDataManager::Instance()->GetCurrentGameplayDataRow()->convertCoinRatio);
	report.shown = figures.earn + figures.tip + figures.combo;
	report.served = GameplayManager::ServedCusNumber;
	report.burnt = GameplayManager::BurntCount;
	report.trashed = GameplayManager::TrashedCount;
	report.left = GameplayManager::CusLeavedCount2;
}

void ModestPlayer::Look(LevelReport& report) {
	wanted.clear();
	for (const Gameplay::OrderFoodPanel* panel : Gameplay::CustomersManager::Instance()->GetCurrentActiveBubbles()) {
		if (!panel->IsCompleted()) {
			report.waiting += Time::delta;
			report.lowest = std::min(report.lowest, panel->GetBarFillAmount());
		}
		for (const std::string& dish : panel->GetOrderMiss()) {
			wanted[dish]++;
		}
	}
}

int ModestPlayer::CountWanted(const std::string& dish) const {
	auto found = wanted.find(dish);
	return found == wanted.end() ? 0 : found->second;
}

int ModestPlayer::CountWantedBurgers() const {
	return CountWanted("Burger") + CountWanted("GardenBurger") + CountWanted("CheeseBurger") + CountWanted("DeluxeBurger");
}

bool ModestPlayer::Act() {
	switch (habit) {
		case Habit::Cooks: return ServeSomething() || SaveFood() || AddTopping() || CookSomething() || ThrowAwayBurnt();
		case Habit::LetsBurn: return Count("Patty") == 0 && Touch("MeatTray");
		case Habit::ThrowsAway: return Count("Burger", "bun") > 0 ? Touch("Burger", "bun") : Touch("BunTray");
		default: return false;
	}
}

bool ModestPlayer::ServeSomething() {
	for (auto [state, dish] : BURGERS) {
		if (CountWanted(dish) > 0 && Touch("Burger", state)) {
			return true;
		}
	}
	return (CountWanted("Fries") > 0 && Touch("FriesBag")) || (CountWanted("Coffee") > 0 && Touch("Coffee", "full"))
		|| (CountWanted("Juice") > 0 && Touch("Juice", "full"));
}

// Before it burns.
bool ModestPlayer::SaveFood() {
	if (Count("Patty", "ready") > 0 && (Count("Burger", "bun") > 0 ? Touch("Patty", "ready") : Count("Burger", "empty") > 0 && Touch("BunTray"))) {
		return true;
	}
	return Count("FriesBag") < 2 && Touch("Fries", "ready");
}

bool ModestPlayer::AddTopping() {
	if (CountWanted("DeluxeBurger") > 0 && Count("Burger", "garden") > 0) {
		return Touch("CheeseTray");
	}
	int garden = CountWanted("GardenBurger") + CountWanted("DeluxeBurger") - Count("Burger", "garden");
	int cheese = CountWanted("CheeseBurger") - Count("Burger", "cheese");
	return Count("Burger", "plain") > 0 && ((garden > 0 && Touch("LettuceTray")) || (cheese > 0 && Touch("CheeseTray")));
}

bool ModestPlayer::CookSomething() {
	int emptyPlates = Count("Burger", "empty");
	int begun = Count("Burger") - emptyPlates;
	int patties = Count("Patty") - Count("Patty", "burnt") + begun - Count("Burger", "bun");
	int grills = Count("BoxGrill") > 0 ? 1 : 2;
	if (patties < CountWantedBurgers() && Count("Patty") < grills && Touch("MeatTray")) {
		return true;
	}
	if (begun < CountWantedBurgers() && emptyPlates > 0 && Touch("BunTray")) {
		return true;
	}
	return CountWanted("Fries") > Count("FriesBag") && Touch("Fries", "empty");
}

// Takes two touches.
bool ModestPlayer::ThrowAwayBurnt() {
	return Touch("Patty", "burnt") || Touch("Fries", "burnt");
}

// Only what is there, in that state, and where a finger would reach it.
bool ModestPlayer::Touch(const std::string& item, const std::string& state) {
	HierachyItemPart* part = Find(item)->FindActive(true, state);
	Node* area = part ? part->go_s->FindBelow("TouchGo") : nullptr;
	if (!area) {
		return false;
	}
	finger = UICamera::ToScreen(area, area->GetRect().Center());
	Graphic* top = Pointer::HitTest(finger);
	if (!top || top->node != area) {
		return false;
	}
	touched = item + " " + state;
	Pointer::Send(0, PointerPhase::Down, finger);
	return true;
}
