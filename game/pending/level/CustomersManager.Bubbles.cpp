/*
 * Covers the part of CustomersManager that deals with order panels, boosts and per-frame customer
 * updates. The void methods have empty bodies, and the others return value-initialised results:
 * null, false, zero or an empty vector. No method here calls another or touches a member, so the
 * order of calls makes no difference.
 */
#include "engine/core/Node.h"
#include "game/level/customers/CustomersManager.h"
#include "game/ui/CallInterval.h"
#include "game/ui/SpineController.h"

// Not there yet.
namespace Gameplay {
	Node* CustomersManager::CreateFoodOrderPanel(const std::string&, Node*) { return {}; }
	void CustomersManager::ResetFoodOrderPanel(const std::string&, Node*) {}
	void CustomersManager::SetOrderFoodsToPanel(const std::string&, const FoodOrder&) {}
	// The vector is returned by value and is empty, so a loop over it runs zero times.
	std::vector<OrderFoodPanel*> CustomersManager::GetCurrentActiveBubbles() const { return {}; }
	std::vector<OrderFoodPanel*> CustomersManager::GetCurrentOrderedActiveBubbles() const { return {}; }
	bool CustomersManager::HasBubbleActiveAndNotCompleted() const { return {}; }
	Vector3 CustomersManager::GetAnyScaleBubbleValid() const { return {}; }
	// Returns false without invoking the Action, so a caller must not count on values that the
	// callback would set.
	bool CustomersManager::FindPanel(const std::string&, Action<OrderFoodPanel*, int>) { return {}; }
	int CustomersManager::GetAndResetCoinAllBubbles(bool) { return {}; }
	void CustomersManager::ActiveBoost_LollipopOrGroceries(bool, bool) {}
	void CustomersManager::ActiveBoost_HappyHour(bool) {}
	void CustomersManager::FullFillAllOrderBar() {}
	void CustomersManager::ReRunBarActiveCus() {}
	void CustomersManager::InactiveBubbleThatOutOfTime() {}
	void CustomersManager::OnCreate() {}
	void CustomersManager::OnUpdate() {}
	void CustomersManager::UpdateMove(const std::string&, Customer&) {}
	void CustomersManager::UpdateAnimationState(const std::string&, Customer&) {}
	void CustomersManager::OnGoOffDone() {}
	void CustomersManager::MoveCusOut() {}
}
