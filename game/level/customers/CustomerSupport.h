#pragma once

#include "game/foundation/SingletonPersistent.h"

// Holds the customers while no restaurant has them.
class CustomerSupport : public SingletonPersistent<CustomerSupport> {
	COMPONENT(CustomerSupport, SingletonPersistent<CustomerSupport>)
};
