// Shows newcomers what to touch next in the Sunny Diner, while there are no tutorials: a hand that points, and a few words.

#include "engine/core/Time.h"
#include "engine/ui/Text.h"
#include "game/kitchen/HierachyItem.h"
#include "game/kitchen/RestaurantController.h"
#include "game/level/APIManager.h"
#include "game/level/GameplayDataManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/customers/CustomersManager.h"
#include "game/ui/texts/I18nExtension.h"

using Gameplay::GameplayManager;

// Waits until the player hesitates; that is soon for what the level brings, until two guests were served. Then the level's
// lesson counts as finished: the next start goes to the map.
class LevelHints : public Component {
	Ref<Node> hand;
	Ref<Node> bar;
	Ref<Text> txtHint;
	Ref<Node> closing; // this banner takes the bar's place
	COMPONENT(LevelHints, Component, hand, bar, txtHint, closing)

protected:
	void OnUpdate() override {
		FinishLesson();
		bool isPlaying = GameplayManager::LevelStarted && !GameplayManager::IsTimeUp && GameplayManager::CurrentRestaurant == 1 && !GameplayManager::IsEndless
			&& GameplayManager::IsPausedOrStoppedAllMotions == QuillBarrow::BOOL_EXTRA::FALSE;
		Hint next = isPlaying ? FindNext() : Hint();
		if (next.part != shown.part || next.state != shown.state) {
			shown = next;
			since = Time::now;
		}
		isGreeted = GameplayManager::LevelStarted && (isGreeted || shown.part);
		bool isNew = GameplayManager::CurrentLevel == shown.newIn && GameplayManager::ServedCusNumber < LESSON_GUESTS;
		bool isHesitating = shown.part && Time::now - since > (isNew ? 0.6 : 6);
		bool isWelcome = isPlaying && !isGreeted && GameplayManager::CurrentLevel == 1;
		hand->SetActive(isHesitating);
		bar->SetActive((isHesitating || isWelcome) && !closing->IsActive());
		if (isHesitating) {
			PointAt(shown.part);
			txtHint->SetText(I18nExtension::GetTextI18n(shown.term));
		} else if (isWelcome) {
			int coins = Gameplay::GameplayDataManager::Instance()->GetCurrentGameplayDataRow()->winScore;
			txtHint->SetText(I18nExtension::GetTextI18n("Hint/welcome", {{"COINS", std::to_string(coins)}}));
		}
	}

private:
	static constexpr int LESSON_GUESTS = 2;
	static constexpr float HAND_HEIGHT = 130;

	struct Hint {
		std::string item;
		std::string state;
		const char* term = "";
		int newIn = 0; // the level that brings it
		Node* part = nullptr;
	};

	// At the latest when the level is won.
	void FinishLesson() {
		bool isOver = GameplayManager::LevelStarted ? GameplayManager::ServedCusNumber >= LESSON_GUESTS
			: wasStarted && GameplayManager::PreviousGameplayState == PREVIOUS_GAMEPLAY_STATE::WON;
		if (isOver && !isLessonOver && GameplayManager::CurrentRestaurant == 1) {
			Gameplay::APIManager::SetFinishedTutorial(TutorialEvent::None, -1, -1, -1, false);
		}
		isLessonOver = isOver;
		wasStarted = GameplayManager::LevelStarted;
	}

	// From below, or from above where the screen ends.
	void PointAt(const Node* part) {
		hand->SetPosition(part->GetPosition());
		bool isLow = hand->GetLocalPosition().y - HAND_HEIGHT < node->GetRect().Min().y;
		hand->SetLocalScale({1, isLow ? -1.f : 1.f, 1});
	}

	static HierachyItemPart* Find(const std::string& item, const std::string& state = {}) {
		HierachyItem* found = Gameplay::RestaurantController::Instance()->TryGetHierachyItem(item);
		return found ? found->FindActive(true, state) : nullptr;
	}

	static bool IsWanted(const std::string& dish) {
		for (const Gameplay::OrderFoodPanel* order : Gameplay::CustomersManager::Instance()->GetCurrentActiveBubbles()) {
			for (const std::string& missing : order->GetOrderMiss()) {
				if (missing == dish) {
					return true;
				}
			}
		}
		return false;
	}

	// What is ready goes first, then what blocks a place, then what takes longest.
	static Hint FindNext() {
		if (!Gameplay::RestaurantController::Instance()) {
			return {};
		}
		bool burger = IsWanted("Burger");
		bool garden = IsWanted("GardenBurger");
		bool cheese = IsWanted("CheeseBurger");
		bool anyBurger = burger || garden || cheese || IsWanted("DeluxeBurger");
		bool isPlain = Find("Burger", "plain");
		struct Step {
			bool isDue;
			Hint hint;
		};
		const Step steps[] = {
			{burger, {"Burger", "plain", "Hint/serve", 1}},
			{garden, {"Burger", "garden", "Hint/serve", 6}},
			{cheese, {"Burger", "cheese", "Hint/serve", 8}},
			{IsWanted("Fries"), {"FriesBag", "", "Hint/serve", 2}},
			{IsWanted("Coffee"), {"Coffee", "full", "Hint/serve", 5}},
			{IsWanted("Juice"), {"Juice", "full", "Hint/serve", 9}},
			{Find("Burger", "bun") != nullptr, {"Patty", "ready", "Hint/patty_done", 1}},
			{true, {"Fries", "ready", "Hint/fries_done", 2}},
			{true, {"Patty", "burnt", "Hint/burnt", 1}},
			{true, {"Fries", "burnt", "Hint/burnt", 2}},
			{Find("Patty", "ready") && !isPlain, {"BunTray", "", "Hint/bun", 1}}, // before it burns
			{garden && isPlain, {"LettuceTray", "", "Hint/lettuce", 6}},
			{cheese && isPlain, {"CheeseTray", "", "Hint/cheese", 8}},
			{IsWanted("Fries"), {"Fries", "empty", "Hint/fries", 2}},
			{anyBurger && !Find("Patty") && !isPlain, {"MeatTray", "", "Hint/meat", 1}},
			{anyBurger && !Find("Burger", "bun") && !isPlain, {"BunTray", "", "Hint/bun", 1}},
		};
		for (const Step& step : steps) {
			HierachyItemPart* part = step.isDue ? Find(step.hint.item, step.hint.state) : nullptr;
			if (part) {
				Hint hint = step.hint;
				hint.part = part->go_s;
				return hint;
			}
		}
		return {};
	}

	Hint shown;
	double since = 0;
	bool isGreeted = false;    // the first thing to do was there
	bool wasStarted = false;
	bool isLessonOver = false;
};
REGISTER(LevelHints)
