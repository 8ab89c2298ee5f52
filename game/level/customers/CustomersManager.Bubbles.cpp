#include "game/level/customers/CustomersManager.h"

#include "engine/core/Node.h"
#include "game/level/APIManager.h"
#include "game/level/ConfigsManager.h"
#include "game/level/GameplayManager.h"
#include "game/level/hud/UIManager.h"
#include "game/level/kitchen/GeneralResourcesManager.h"

#include <algorithm>
#include <utility>

namespace Gameplay {
	Node* CustomersManager::CreateFoodOrderPanel(const std::string& cus_s, Node* go) {
		Node* bubble = GeneralResourcesManager::Instance()->CloneOrderFoodPanel(go);
		ResetFoodOrderPanel(cus_s, bubble);
		return bubble;
	}

	void CustomersManager::ResetFoodOrderPanel(const std::string& cus_s, Node* orderFoodPanel) {
		bool isNewPosition = true;
		float x = ConfigsManager::Instance()->GetOrderFoodPanelOffset_X(cus_s, isNewPosition);
		if (!isNewPosition) {
			x -= orderFoodPanel->GetParent()->GetSize().x;
		}
		orderFoodPanel->SetLocalPosition({x, 0, 0});
	}

	void CustomersManager::SetOrderFoodsToPanel(const std::string& cus_s, const FoodOrder& foodNames) {
		OrderFoodPanel& panel = *GetCustomer(cus_s).panel;
		for (int i = 0; i < int(foodNames.size()); i++) {
			panel.AddItem(i == 0, foodNames[i], i);
			panel.DestroyChild(i);
			APIManager::Instance()->SetBubble(foodNames[i], panel.GetTransformItem(i));
		}
	}

	// --- all of them ---
	std::vector<OrderFoodPanel*> CustomersManager::GetVisiblePanels() const {
		std::vector<OrderFoodPanel*> panels;
		for (const auto& [name, customer] : customers_s) {
			if (customer.go && customer.go->IsActive()) {
				panels.push_back(customer.panel.get());
			}
		}
		return panels;
	}

	std::vector<OrderFoodPanel*> CustomersManager::GetCurrentActiveBubbles() const {
		std::vector<OrderFoodPanel*> panels = GetVisiblePanels();
		std::erase_if(panels, [](const OrderFoodPanel* panel) { return !panel->IsActiveBubble(); });
		return panels;
	}

	std::vector<OrderFoodPanel*> CustomersManager::GetCurrentOrderedActiveBubbles() const {
		std::vector<OrderFoodPanel*> panels = GetCurrentActiveBubbles();
		std::stable_sort(panels.begin(), panels.end(), [](const OrderFoodPanel* a, const OrderFoodPanel* b) { return a->GetBarFillAmount() < b->GetBarFillAmount(); });
		return panels;
	}

	bool CustomersManager::HasBubbleActiveAndNotCompleted() const {
		return std::ranges::any_of(GetCurrentActiveBubbles(), &OrderFoodPanel::HasUseForGroceries);
	}

	bool CustomersManager::HasUseForLollipop() const {
		return std::ranges::any_of(GetCurrentActiveBubbles(), &OrderFoodPanel::HasUseForLollipop);
	}

	Vector3 CustomersManager::GetAnyScaleBubbleValid() const {
		for (const auto& [name, customer] : customers_s) {
			Node* bubble = customer.panel->FatherTransform;
			if (bubble && bubble->IsActive() && bubble->GetLocalScale().x > 0 && bubble->GetLocalScale().y > 0) {
				return bubble->GetLocalScale();
			}
		}
		return GeneralResourcesManager::Instance()->OrderFoodPanelOriginScale;
	}

	// --- serving ---
	// While the helping hand is in use, a new order can't be served for a moment, not even by a tap: the player shall see it.
	bool CustomersManager::FindPanel(const std::string& serveItemName, Action<OrderFoodPanel*, int> result) {
		bool isHelped = GameplayManager::Instance()->IsUsingBoost(BOOST_TYPE::HAPPY_HAND);
		for (OrderFoodPanel* panel : GetCurrentOrderedActiveBubbles()) {
			if (isHelped && !panel->IsEnoughTimeForServeWhenUseBoostHelpingHand()) {
				continue;
			}
			int index = panel->FindIndexOfAndClearIfFound(serveItemName);
			if (index >= 0) {
				result(panel, index);
				return true;
			}
		}
		result(nullptr, -1);
		return false;
	}

	int CustomersManager::GetAndResetCoinAllBubbles(bool flyCoinUpEffect) {
		int sum = 0;
		for (const auto& [name, customer] : customers_s) {
			int coins = customer.panel->CurrentCoin;
			if (coins < 1) {
				continue;
			}
			customer.panel->CurrentCoin = 0;
			sum += coins;
			if (flyCoinUpEffect) {
				GameplayManager::Instance()->UI()->FlyCoin(customer.panel->GetWorldPosition(), {.isHeard = true});
			}
		}
		return sum;
	}

	// --- boosters ---
	void CustomersManager::GiveLollipop() {
		constexpr float fromBubbleToFace = 162;
		std::vector<OrderFoodPanel*> panels = GetCurrentOrderedActiveBubbles();
		auto panel = std::ranges::find_if(panels, &OrderFoodPanel::HasUseForLollipop);
		if (panel == panels.end()) {
			return;
		}
		(*panel)->AwaitsLollipop = true;
		Vector3 order = (*panel)->GetWorldPosition();
		GameplayManager::Instance()->UI()->FlyGift(BOOST_TYPE::LOLLIPOP, {order.x - fromBubbleToFace, order.y, 0}, {*panel, &OrderFoodPanel::TakeLollipop});
	}

	void CustomersManager::GiveGroceries(bool isLesson) {
		for (OrderFoodPanel* panel : GetCurrentOrderedActiveBubbles()) {
			if (panel->HasUseForGroceries()) {
				panel->AwaitsGroceries = true;
				panel->FullFillBar();
				GameplayManager::Instance()->UI()->FlyGift(BOOST_TYPE::GROCERIES, panel->GetWorldPosition(), {panel, [=] { panel->TakeGroceries(isLesson); }});
			}
		}
	}

	void CustomersManager::ActiveBoost_HappyHour(bool active) {
		for (OrderFoodPanel* panel : GetVisiblePanels()) {
			panel->ActiveBoost_HappyHour(active);
		}
	}

	void CustomersManager::FullFillAllOrderBar() {
		if (GameplayManager::Instance()->IsUsingBoost_HappyHour()) {
			return;
		}
		for (OrderFoodPanel* panel : GetVisiblePanels()) {
			panel->FullFillBar();
		}
	}

	void CustomersManager::FullFillEmptyOrderBars() {
		for (OrderFoodPanel* panel : GetVisiblePanels()) {
			if (panel->GetBarFillAmount() <= 0) {
				panel->FullFillBar();
			}
		}
	}

	// --- nothing calls these yet ---

	void CustomersManager::ActiveBoost_LollipopOrGroceries(bool isGroceries, bool useByTutorial) {
		isGroceries ? GiveGroceries(useByTutorial) : GiveLollipop();
	}
}
