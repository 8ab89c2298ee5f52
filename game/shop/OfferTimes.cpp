#include "game/shop/OfferTimes.h"

#include "engine/values/Clock.h"
#include "game/data/DataManagerBase.h"
#include "game/foundation/DateTimeUtils.h"

#include <algorithm>
#include <limits>

bool OfferTimes::Get(DataManagerBase& store, const std::string& key, DateTime& time) {
	return DateTimeUtils::TryParseExactFormat(store.GetString(key), time);
}

void OfferTimes::Set(DataManagerBase& store, const std::string& key, int seconds) {
	store.SetString(key, DateTimeUtils::ToStringFormatExact(Clock::Now().AddSeconds(seconds)));
}

int OfferTimes::GetSecondsUntil(DateTime time, int later) {
	constexpr double most = std::numeric_limits<int>::max();
	return int(std::clamp((time - Clock::Now()).TotalSeconds() + later, -most, most));
}
