/*
 * Holds the life cycle, firing and event callbacks of CustomersManager. The callbacks take a
 * customer's name as a string and leave all state alone, and the queries return zero, false or an
 * empty string. Nothing here depends on an earlier call, so setup, firing and shutdown may come in
 * any order.
 */
#include "engine/core/Node.h"
#include "game/level/customers/CustomersManager.h"
#include "game/ui/CallInterval.h"
#include "game/ui/SpineController.h"

// Not there yet.
namespace Gameplay {
	REGISTER(CustomersManager)

	CustomersManager::CustomersManager() = default;
	// Defaulted out of line, so the members are destroyed here, where CallInterval and
	// SpineController are included.
	CustomersManager::~CustomersManager() = default;
	void CustomersManager::OnSetupLevel() {}
	void CustomersManager::ResetFireCallInterval() {}
	float CustomersManager::GetDelayFirstCusTime() const { return {}; }
	void CustomersManager::FireAll(bool, bool) {}
	void CustomersManager::CallOutCustomers(int, int) {}
	void CustomersManager::FireAllCustomerToEmptyPos() {}
	// Count and index both come back as 0. An index of 0 alone therefore does not say that a
	// position is free.
	int CustomersManager::GetEmptyPosCount() const { return {}; }
	int CustomersManager::GetEmptyPositionIndex() const { return {}; }
	int CustomersManager::GetEmptyPositionIndexRandom() const { return {}; }
	std::string CustomersManager::GetInactiveCus() const { return {}; }
	int CustomersManager::GetActiveCount() const { return {}; }
	bool CustomersManager::Fire() { return {}; }
	void CustomersManager::OnNextEndlessLevel(bool) {}
	void CustomersManager::GoOffAllForGameOver(bool) {}
	void CustomersManager::OnShutdown() {}
	void CustomersManager::KillTweenerDelayFirstCus() {}
	void CustomersManager::OnReachedIdle(const std::string&, bool) {}
	void CustomersManager::OnReachedSad(const std::string&) {}
	void CustomersManager::OnReachedAngry(const std::string&) {}
	void CustomersManager::OnCompletedServeItem(const std::string&) {}
	void CustomersManager::OnOrderCompleted(const std::string&, bool) {}
	// The return type is a reference, so it needs an object that outlives the call. The
	// function-local static is built on first use and shared by all names, and const keeps callers
	// from writing to it.
	const CustomersManager::Customer& CustomersManager::SetCustomerGoOut(const std::string&) { static CustomersManager::Customer none; return none; }
	void CustomersManager::OnOrderTimeOver(const std::string&) {}
	void CustomersManager::GoOff(const std::string&, bool, bool) {}
	void CustomersManager::SetSiblingCus() {}
	void CustomersManager::SetTargetNoneAllCus() {}
}
