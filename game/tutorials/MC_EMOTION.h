#pragma once

#include "engine/core/EnumNames.h"

// The mascot's face beside the speech bubble.
enum class MC_EMOTION : int { SMILE, UPSET };
ENUM_NAMES(MC_EMOTION, "SMILE", "UPSET")
