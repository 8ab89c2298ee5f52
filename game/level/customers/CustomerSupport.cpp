#include "game/level/customers/CustomerSupport.h"

REGISTER(CustomerSupport)
