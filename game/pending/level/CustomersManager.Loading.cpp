/*
 * Answers customer loading and lookup with empty results.
 */
#include "engine/core/Node.h"
#include "game/level/customers/CustomersManager.h"
#include "game/ui/CallInterval.h"
#include "game/ui/SpineController.h"

// Not there yet.
namespace Gameplay {
	// An empty optional is distinct from a default item: test it before dereferencing, since
	// reading an empty one is undefined.
	std::optional<CustomerItemDataInRest> CustomersManager::ReadListCustomerItemData(int) { return {}; }
	bool CustomersManager::LoadCustomers(int) { return {}; }
	void CustomersManager::SetupCustomers(int, Node*) {}
	// Null for want of a current set, so check the pointer first.
	const CustomersManager::CustomerReferences* CustomersManager::GetCurrentCustomerReferences() const { return {}; }
	void CustomersManager::ForceHappySpineTime(const std::string&, QuillBarrow::SpineController*) {}
	void CustomersManager::Dispose(int) {}
}
