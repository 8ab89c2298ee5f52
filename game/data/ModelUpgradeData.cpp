#include "game/data/ModelUpgradeData.h"

#include "engine/values/Clock.h"
#include "game/foundation/DateTimeUtils.h"

bool ModelUpgradeData::IsCountdown() const {
	DateTime arrival;
	return claimdv != 1 && forcedv != 1 && timedv && DateTimeUtils::TryParseExactFormat(*timedv, arrival) && arrival > Clock::Now();
}
