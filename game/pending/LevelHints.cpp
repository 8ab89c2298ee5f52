// Shows newcomers what to touch next in the Sunny Diner, while there are no tutorials: a hand that points, and a few words.

#include "engine/core/Time.h"
#include "engine/ui/Text.h"
#include "game/kitchen/HierachyItem.h"
#include "game/kitchen/RestaurantController.h"
#include "game/level/GameplayManager.h"
#include "game/level/customers/CustomersManager.h"
#include "game/ui/I18nExtension.h"

using Gameplay::GameplayManager;

// Waits until the player hesitates. In the first level that is soon, until two guests were served.
class LevelHints : public Component {
	static constexpr float BAR_ABOVE_COUNTER = 112;
	Ref<Node> hand;
	Ref<Node> bar;
	Ref<Text> txtHint;
	COMPONENT(LevelHints, Component, hand, bar, txtHint)

protected:
	void OnUpdate() override {
		bool isPlaying = GameplayManager::LevelStarted && GameplayManager::CurrentRestaurant == 1
			&& GameplayManager::IsPausedOrStoppedAllMotions == QuillBarrow::BOOL_EXTRA::FALSE;
		Hint next = isPlaying ? FindNext() : Hint();
		if (next.item != shown.item || next.state != shown.state || !next.part) {
			shown = next;
			since = Time::now;
		}
		bool isFirst = GameplayManager::CurrentLevel == 1 && GameplayManager::ServedCusNumber < 2;
		bool isHesitating = shown.part && Time::now - since > (isFirst ? 0.6 : 6);
		hand->SetActive(isHesitating);
		bar->SetActive(isHesitating);
		if (isHesitating) {
			hand->SetPosition(shown.part->GetPosition());
			txtHint->SetText(I18nExtension::GetTextI18n(shown.term));
			// The kitchen stands lower on high screens; the bar stays on the counter, below the guests.
			if (HierachyItemPart* counter = Find("Counter")) {
				bar->SetPosition({bar->GetPosition().x, counter->go_s->GetPosition().y + BAR_ABOVE_COUNTER, bar->GetPosition().z});
			}
		}
	}

private:
	struct Hint {
		std::string item;
		std::string state;
		const char* term = "";
		Node* part = nullptr;
	};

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

	static Hint Point(const std::string& item, const std::string& state, const char* term) {
		HierachyItemPart* part = Find(item, state);
		return part ? Hint{item, state, term, part->go_s} : Hint();
	}

	// What is ready goes first, then what is on its way.
	static Hint FindNext() {
		if (!Gameplay::RestaurantController::Instance()) {
			return {};
		}
		struct Step {
			bool isDue;
			const char* item;
			const char* state;
			const char* term;
		};
		bool burger = IsWanted("Burger");
		bool garden = IsWanted("GardenBurger");
		bool cheese = IsWanted("CheeseBurger");
		bool anyBurger = burger || garden || cheese || IsWanted("DeluxeBurger");
		bool isPlain = Find("Burger", "plain");
		const Step steps[] = {
			{burger, "Burger", "plain", "Hint/serve"},
			{garden, "Burger", "garden", "Hint/serve"},
			{cheese, "Burger", "cheese", "Hint/serve"},
			{IsWanted("Fries"), "FriesBag", "", "Hint/serve"},
			{IsWanted("Coffee"), "Coffee", "full", "Hint/serve"},
			{IsWanted("Juice"), "Juice", "full", "Hint/serve"},
			{Find("Burger", "bun") != nullptr, "Patty", "ready", "Hint/patty_done"},
			{true, "Fries", "ready", "Hint/fries_done"},
			{garden && isPlain, "LettuceTray", "", "Hint/lettuce"},
			{cheese && isPlain, "CheeseTray", "", "Hint/cheese"},
			{anyBurger && !Find("Patty") && !isPlain, "MeatTray", "", "Hint/meat"},
			{anyBurger && !Find("Burger", "bun") && !isPlain, "BunTray", "", "Hint/bun"},
			{IsWanted("Fries"), "Fries", "empty", "Hint/fries"},
			{true, "Patty", "burnt", "Hint/burnt"},
			{true, "Fries", "burnt", "Hint/burnt"},
		};
		for (const Step& step : steps) {
			Hint hint = step.isDue ? Point(step.item, step.state, step.term) : Hint();
			if (hint.part) {
				return hint;
			}
		}
		return {};
	}

	Hint shown;
	double since = 0;
};
REGISTER(LevelHints)
