#pragma once

#include "engine/core/EnumNames.h"

// What a customer does and feels. While one waits it is IDLE, SAD or ANGRY, as its patience runs down.
enum class CUSTOMER_STATE : int {
	HAPPY,
	WALK,
	WALK_ANGRY,
	ANGRY,
	SAD,
	IDLE,
	CUSTOMER_STATE_COUNT, // some of the order is still missing; for the patience bar: happy hour
};
ENUM_NAMES(CUSTOMER_STATE, "HAPPY", "WALK", "WALK_ANGRY", "ANGRY", "SAD", "IDLE", "CUSTOMER_STATE_COUNT")

// What customers say. The clip of Anna's greeting is called "Anna_greeting".
enum class CustomerSound : int { happy, greeting, angry, anxious };
ENUM_NAMES(CustomerSound, "happy", "greeting", "angry", "anxious")
