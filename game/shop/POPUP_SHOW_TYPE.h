#pragma once

#include "engine/core/EnumNames.h"

// How the player came to an offer: by a tap, or because it opened by itself. Reports carry the name.
enum class POPUP_SHOW_TYPE : int { CLICK_OPEN, AUTO_POP };
ENUM_NAMES(POPUP_SHOW_TYPE, "CLICK_OPEN", "AUTO_POP")
