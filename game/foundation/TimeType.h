#pragma once

#include "engine/core/EnumNames.h"

namespace Nim::Utilities {
	// Units of time, as templates name them.
	enum class TimeType : int { None, Year, Month, Week, Day, Hours, Minutes, Seconds, Miniseconds };
	ENUM_NAMES(TimeType, "none", "year", "month", "week", "day", "hours", "minutes", "seconds", "miniseconds")
}
