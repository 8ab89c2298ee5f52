#pragma once

#include "game/foundation/SingletonPersistent.h"

// Holds new customers until their restaurant takes them.
class CustomerSupport : public SingletonPersistent<CustomerSupport> {
	COMPONENT(CustomerSupport, SingletonPersistent<CustomerSupport>)
};
