#include "game/level/GameplayManager.h"

#include "engine/motion/Tween.h"
#include "game/data/DataManager.h"
#include "game/data/TableGlobal.h"
#include "game/foundation/CheatManager.h"
#include "game/foundation/Countdown.h"
#include "game/level/APIManager.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayDataManager.h"
#include "game/level/GoalKind.h"
#include "game/level/LevelTime.h"
#include "game/level/customers/CustomersManager.h"
#include "game/level/hud/CachingFoodOrder.h"
#include "game/level/hud/UIManager.h"
#include "game/level/kitchen/HierachyItemPart.h"
#include "game/level/kitchen/RestaurantUpgradeManager.h"
#include "game/level/testers/DebugGo.h"
#include "game/tutorials/TutorialManager.h"
#include "game/ui/effects/Glissa.h"

#include <algorithm>
#include <cmath>

namespace Gameplay {
	// --- coins ---
	// The goal of an endless run's step is reached, and another one follows.
	static bool IsStepDone() {
		const GameplayDataRowEndless* step = GameplayDataManager::Instance()->GetCurrentGameplayDataRowEndless();
		return GameplayManager::IsEndless && step && GameplayManager::Coin >= step->Goal && GameplayDataManager::Instance()->HasNextEndlessLevel();
	}

	void GameplayManager::OnAddCoin(int value) {
		Coin += value * QuillBarrow::CheatManager::GetValue(CHEAT_TAG::MULTI_COIN_COLLECT, 1);
		while (IsStepDone()) { // a big order can be worth several steps
			BeginNextStep();
			UI()->UpdateEndlessNextGoal();
		}
	}

	void GameplayManager::UpdateProcessBarText() {
		UI()->SetProcessBarText(GoalKind::GetCurrent().count());
	}

	void GameplayManager::UpdateProgressLater(float seconds) {
		progressShownAt = GetLevelTime() + seconds;
		Glissa::delayedCall(seconds, {this, &GameplayManager::UpdateProcessBarText});
	}

	float GameplayManager::GetSecondsUntilProgressIsShown() const {
		return float(std::max(0.0, progressShownAt - GetLevelTime()));
	}

	bool GameplayManager::CheckAndGetCoinsFromAllBubblesWithEffectFlyUp() {
		bool isFlying = IsMode(MODE_GAMEPLAY::COIN);
		int coins = CustomersManager::Instance()->GetAndResetCoinAllBubbles(isFlying);
		if (coins <= 0) {
			return false;
		}
		OnAddCoin(coins);
		if (isFlying) {
			UpdateProgressLater(UIManager::TimeCoinFlyUpFromBubbleToHUD_ForCountingText);
		}
		return isFlying;
	}

	// WinFigures splits the same sum for the win popup.
	void GameplayManager::AddCoinLevelCompleted() {
		if (IsMode(MODE_GAMEPLAY::RUSH_HOUR)) {
			OnAddCoin(ServedCusNumber * ConfigsManager::Instance()->GetCoinMultiWithServedCusInRushHour());
			return;
		}
		const GameplayDataRow* row = GameplayDataManager::Instance()->GetCurrentGameplayDataRow();
		if (row && !IsMode(MODE_GAMEPLAY::COIN)) { // pays for likes, dishes or guests instead of food and tips
			Coin = GoalKind::GetCurrent().CountPaid() * row->convertCoinRatio + CoinByCombo;
		}
	}

	// --- serving ---
	int GameplayManager::GetTipReward(CUSTOMER_STATE state) const {
		static constexpr CUSTOMER_STATE moods[] = {CUSTOMER_STATE::IDLE, CUSTOMER_STATE::SAD, CUSTOMER_STATE::ANGRY}; // in the tips' order
		const std::vector<int>& tips = ConfigsManager::Instance()->GetTipBonuses();
		const size_t index = std::ranges::find(moods, state) - moods;
		return IsTipMode && index < std::min(tips.size(), std::size(moods)) ? tips[index] : 0;
	}

	bool GameplayManager::CompleteOrder(const OrderFoodPanel& order, bool isLesson) {
		const CUSTOMER_STATE mood = order.GetAnimationCurrentTimeBar();
		ServedCusNumber++;
		if (order.GetBarFillAmount() >= 0.5f) {
			OrderCompleted50PercentBarCount++;
		}
		CustomersManager::Instance()->OnOrderCompleted(order.GetName(), isLesson);
		bool isProgressLate = false;
		int tip = GetTipReward(mood);
		if (tip >= 1) {
			OnAddCoin(tip);
			CoinByTips += tip;
			TipNumber++;
			isProgressLate = mood == CUSTOMER_STATE::IDLE || !IsMode(MODE_GAMEPLAY::LIKE);
		}
		if (mood == CUSTOMER_STATE::IDLE) {
			LikeNumber++;
		}
		return isProgressLate;
	}

	bool GameplayManager::ServePart(const OrderFoodPanel& order) {
		CustomersManager::Instance()->OnCompletedServeItem(order.GetName());
		return IsMode(MODE_GAMEPLAY::SERVED_FOOD);
	}

	int GameplayManager::CountDish(const std::string& serveName, int goalBefore) {
		RestaurantUpgradeManager::ServeItemInfo& dish = RestaurantUpgradeManager::Instance()->CoinOfServeItem(serveName);
		ToppingsServedNumber += dish.toppingsNumber;
		ServedFoodNumber++;
		dish.servedCount++;
		int factor = IsUsingBoost(BOOST_TYPE::MONEY_MAKER) ? ConfigsManager::Instance()->GetBoostDoubleCoinMultiValue() : 1;
		if (!IsMode(MODE_GAMEPLAY::COIN) && !IsMode(MODE_GAMEPLAY::RUSH_HOUR)) { // all other levels pay for what their goal counts
			GoalKind::countedAgain += (GoalKind::GetCurrent().count() - goalBefore) * (factor - 1);
		}
		CoinByFood += dish.coins * factor;
		return dish.coins * factor;
	}

	void GameplayManager::OnCompletedServeItem(OrderFoodPanel& order, const ServedDish& dish) {
		const bool isWholeOrder = order.IsCompleted();
		const int goalBefore = GoalKind::GetCurrent().count();
		const bool isProgressLate = isWholeOrder ? CompleteOrder(order, dish.isLesson) : ServePart(order);
		order.CurrentCoin += CountDish(dish.name, goalBefore);
		if (dish.isQuick) {
			HandleCombo({dish.place.x, order.GetWorldTop(), dish.place.z});
		}
		if (isWholeOrder) {
			OnAddCoin(std::exchange(order.CurrentCoin, 0));
		}
		if (isProgressLate) {
			UI()->FlyCoin(dish.place, {.isAfterDish = true});
			UpdateProgressLater(UIManager::TimeCoinFlyUpFromBubbleToHUD_ForCountingText + CachingFoodOrder::FLIGHT_SECONDS);
		} else if (isWholeOrder) {
			UpdateProcessBarText();
		}
	}

	// --- combos: five quick serves are a whole run ---
	static constexpr int LAST_OF_RUN = 4; // serves are counted from 0

	static float GetComboSeconds(int restId, bool isBoosted) {
		const TableGlobal& settings = ConfigsManager::Global();
		bool isByRestaurant = GameplayManager::IsEndless ? settings.enable_time_combo_per_rest_wkz : settings.enable_time_combo_per_rest;
		const auto& rows = GameplayManager::IsEndless ? settings.combo_time_config_wkz : settings.combo_time_config;
		const ComboTimeConfig* chosen = nullptr;
		if (isByRestaurant) {
			auto isOfRestaurant = [&](const ComboTimeConfig& row) { return std::find(row.rest_ids.begin(), row.rest_ids.end(), restId) != row.rest_ids.end(); };
			auto found = std::find_if(rows.begin(), rows.end(), isOfRestaurant);
			if (found == rows.end()) {
				found = std::find_if(rows.begin(), rows.end(), [](const ComboTimeConfig& row) { return row.is_default == 1; });
			}
			chosen = found == rows.end() ? nullptr : &*found;
		}
		if (isBoosted) {
			return chosen ? chosen->combo_boost_time : settings.boostTimeComboGamePlay;
		}
		return chosen ? chosen->combo_time : settings.timeComboGamePlay;
	}

	float GameplayManager::GetTimeCombo(int restId) {
		constexpr float DEBUG_SECONDS = 3;
		return QuillBarrow::CheatManager::GetValue(CHEAT_TAG::COMBO_TIME, DebugGo::IsInstanced() ? DEBUG_SECONDS : GetComboSeconds(restId, false));
	}

	float GameplayManager::GetTimeComboBoost(int restId) {
		return QuillBarrow::CheatManager::GetValue(CHEAT_TAG::COMBO_TIME, GetComboSeconds(restId, true));
	}

	void GameplayManager::StopCombo5Delay() {
		Glissa::cancel(std::exchange(combo5Delay, -1));
	}

	void GameplayManager::EndCombo() {
		continuousServedCount = -1;
		UI()->SetComboIndex(-1);
	}

	// Runs in tenths of a second.
	void GameplayManager::CountCombo(int start, float length) {
		comboCountdown->Start(COUNTDOWN_TAG::GAMEPLAY, start, 0, -1, 0.1f,
			{this, [this, length](int value) { UI()->SetComboFill(float(value) / length); }}, {this, &GameplayManager::EndCombo});
	}

	void GameplayManager::CompleteRun() {
		ComboMaxNumber++;
		Combo5Count++;
		CustomersManager::Instance()->CheerAll();
		UI()->ShowCheer();
		continuousServedCount = -1;
		UI()->SetComboFill(1);
		combo5Delay = Glissa::delayedCall(1, {this, [this] {
			combo5Delay = -1;
			UI()->SetComboFill(0);
			UI()->SetComboIndex(-1);
		}})->GetUniqueId();
	}

	void GameplayManager::AwaitNextServe() {
		float seconds = IsUsingBoost(BOOST_TYPE::COMBO) ? GetTimeComboBoost(CurrentRestaurant) : GetTimeCombo(CurrentRestaurant);
		int length = int(std::nearbyint(10 * seconds));
		CountCombo(length, float(length));
		if (TutorialManager::PauseCombo) {
			comboCountdown->SetTag(COUNTDOWN_TAG::COMBO_PAUSE);
		}
	}

	void GameplayManager::HandleCombo(Vector3 foodPostionWorld) {
		if (!IsComboMode) {
			return;
		}
		StopCombo5Delay();
		if (comboCountdown->IsCountdowning()) {
			comboCountdown->Stop();
			continuousServedCount++;
			GetCurrentCombo();
			UI()->PlayEffectComboOnBubble(continuousServedCount + 1 - ConfigsManager::Instance()->Main()._ServeTimesToCombo, foodPostionWorld);
		} else {
			continuousServedCount = 0;
		}
		UI()->SetComboIndex(continuousServedCount);
		continuousServedCount == LAST_OF_RUN ? CompleteRun() : AwaitNextServe();
		// To those who know the booster from the lesson "combo", another lesson may show it at work. There is none yet.
		DataModel* data = DebugGo::IsInstanced() ? nullptr : DataManager::GetDataModel();
		if (IsUsingBoost(BOOST_TYPE::COMBO) && APIManager::Instance()->IsUnlockedBoost(BOOST_TYPE::COMBO) && data && data->tutorial->GetInt("combo") == 1) {
			Glissa::delayedCall(0.2f, [] { TutorialManager::OnComboUnlocked(); })->setTag(TWEEN_TAG::GAMEPLAY);
		}
	}

	void GameplayManager::GetCurrentCombo() {
		int coins = ConfigsManager::Instance()->GetComboAddingCoin(continuousServedCount);
		if (coins < 1) {
			return;
		}
		CoinByCombo += coins;
		ComboNumber++;
		OnAddCoin(coins);
		if (!IsMode(MODE_GAMEPLAY::SERVED_FOOD)) { // there the dish itself counts, and is still on its way
			UpdateProcessBarText();
		}
	}

	void GameplayManager::CheckAndForceCompleteCombo() {
		if (!IsComboMode || !comboCountdown->IsCountdowning()) {
			return;
		}
		comboCountdown->Stop();
		EndCombo();
		UI()->SetComboFill(0);
	}

	void GameplayManager::ConvertComboToBoostFromPause() {
		float boosted = GetTimeComboBoost(CurrentRestaurant);
		int rest = int(std::nearbyint(comboCountdown->Current / 10.0f / GetTimeCombo(CurrentRestaurant) * boosted * 10));
		bool isRunning = comboCountdown->IsCountdowning();
		comboCountdown->Stop();
		if (isRunning && rest > 0) {
			CountCombo(rest, boosted * 10);
		}
	}

	// --- mishaps ---
	void GameplayManager::OnMishap(MODE_GAMEPLAY rule, PREVIOUS_GAMEPLAY_STATE state, const std::function<bool()>& explain) {
		if (IsEndless) {
			if (LevelStarted) { // two things can burn at once
				PreviousGameplayState = state;
				OnLevelCompleted(false);
			}
			return;
		}
		// Once the time is up, the player can't reach the kitchen any more.
		if (!IsTimeUp && !explain() && IsMode(rule)) {
			OfferToGoOn(rule);
		}
	}

	void GameplayManager::OnOrderTimeOver(const std::string& cus) {
		OrderFoodPanel* panel = CustomersManager::Instance()->SetCustomerGoOut(cus).panel.get();
		int coins = std::exchange(panel->CurrentCoin, 0);
		if (coins > 0) {
			OnAddCoin(coins); // at once: the level may be judged before they have arrived
			if (IsMode(MODE_GAMEPLAY::COIN)) {
				UI()->FlyCoin(panel->GetWorldPosition(), {});
				UpdateProgressLater(UIManager::TimeCoinFlyUpFromBubbleToHUD_ForCountingText);
			}
		}
		CusLeavedCount2++;
		if (!IsMode(MODE_GAMEPLAY::CUSTOMER_NO_LEAVES)) { // there the guest stays, for the offer of a second chance
			CusLeavedCount++;
			CustomersManager::Instance()->OnOrderTimeOver(cus);
		}
		OnMishap(MODE_GAMEPLAY::CUSTOMER_NO_LEAVES, PREVIOUS_GAMEPLAY_STATE::CUS_LEAVED, TutorialManager::OnCusLeaved);
	}

	void GameplayManager::OnBurnt(HierachyItemPart* part) {
		if (DelayingForGameOver) {
			return;
		}
		BurntCount++;
		LastBurntPart = part;
		burntFoodPosition = part->ServeStartWorldPosition();
		APIManager::Instance()->PlaySound(TypeAudio::Sound_Burned);
		OnMishap(MODE_GAMEPLAY::NO_BURNT, PREVIOUS_GAMEPLAY_STATE::BURNT, [part] { return TutorialManager::OnBurnt(part); });
	}

	// The part is the food itself, or the bin. For the bin, the touch has noted the food in LastTrashPart.
	void GameplayManager::OnTrashed(HierachyItemPart* part) {
		TrashedCount++;
		APIManager::Instance()->PlaySound(TypeAudio::Sound_Trash);
		if (!LastTrashPart) {
			LastTrashPart = part;
		}
		trashFoodPosition = LastTrashPart->ServeStartWorldPosition();
		OnMishap(MODE_GAMEPLAY::NO_TRASH, PREVIOUS_GAMEPLAY_STATE::TRASHED, [part] { return TutorialManager::OnTrashed(part); });
	}

	// --- nothing calls these yet ---

	void GameplayManager::OnCompletedServeItem(const std::string& serveName, const std::string&, Vector3, CUSTOMER_STATE, bool handleCombo,
		Vector3 FoodWorldPosition, OrderFoodPanel* panel, bool useByTutorial) {
		OnCompletedServeItem(*panel, {.name = serveName, .place = FoodWorldPosition, .isQuick = handleCombo, .isLesson = useByTutorial});
	}
}
