#include "game/shop/OfferTimes.h"

#include "engine/values/Clock.h"
#include "game/data/DataManagerBase.h"
#include "game/foundation/DateTimeUtils.h"

std::optional<DateTime> OfferTimes::Get(DataManagerBase& store, const std::string& key, int mostAhead) {
	DateTime time;
	if (!DateTimeUtils::TryParseExactFormat(store.GetString(key), time)) {
		return {};
	}
	if (mostAhead != INT_MAX && (time - Clock::Now()).TotalSeconds() > mostAhead) {
		Set(store, key, mostAhead);
		DateTimeUtils::TryParseExactFormat(store.GetString(key), time);
	}
	return time;
}

void OfferTimes::Set(DataManagerBase& store, const std::string& key, int seconds) {
	store.SetString(key, DateTimeUtils::ToStringFormatExact(Clock::Now().AddSeconds(seconds)));
}

int OfferTimes::GetSecondsUntil(DateTime time, int later) {
	return DateTimeUtils::CountSeconds(Clock::Now().AddSeconds(-later), time);
}

std::string OfferTimes::GetToday() {
	return DateTimeUtils::ToShortDateStringExact(Clock::Today());
}
