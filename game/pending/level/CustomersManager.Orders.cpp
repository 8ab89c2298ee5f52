/*
 * Answers questions about the order queue with empty results and zero counts. The methods that
 * cache, queue and clear missed orders keep nothing, so the getters give the same answer before
 * and after them.
 */
#include "engine/core/Node.h"
#include "game/level/customers/CustomersManager.h"
#include "game/ui/CallInterval.h"
#include "game/ui/SpineController.h"

// Not there yet.
namespace Gameplay {
	FoodOrders CustomersManager::GetOrders() { return {}; }
	const FoodOrder* CustomersManager::GetNextOrder() { return {}; }
	// Takes the order by non-const reference but leaves it as it was, and returns an empty
	// optional.
	std::optional<FoodOrders> CustomersManager::CalculateOrdersWhenUseMustStartOrders(FoodOrder&) { return {}; }
	void CustomersManager::CacheOrderMiss(const FoodOrder&) {}
	void CustomersManager::AddOrderMissQueue() {}
	void CustomersManager::ClearListOrdersMiss() {}
	void CustomersManager::GainOrdersInEndless() {}
	int CustomersManager::GetTotalOrdersCount() const { return {}; }
	int CustomersManager::GetRemainOrdersCount() const { return {}; }
	int CustomersManager::GetRemainCustomersCount() const { return {}; }
	std::string CustomersManager::LogOrders(const FoodOrders&, bool) const { return {}; }
}
