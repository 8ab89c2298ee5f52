#pragma once

#include "game/server/APIResultBase.h"

// The answer to a login.
struct APILoginResult : APIResultBase {
	int showChoicePopup = 0; // 1: the player must choose between this device's progress and the server's
};
