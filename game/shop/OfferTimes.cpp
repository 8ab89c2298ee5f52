#include "game/shop/OfferTimes.h"

#include "engine/values/Clock.h"
#include "game/data/DataManagerBase.h"
#include "game/foundation/DateTimeUtils.h"

bool OfferTimes::Get(DataManagerBase& store, const std::string& key, DateTime& time, int mostAhead) {
	if (!DateTimeUtils::TryParseExactFormat(store.GetString(key), time)) {
		return false;
	}
	if (mostAhead != INT_MAX && (time - Clock::Now()).TotalSeconds() > mostAhead) {
		Set(store, key, mostAhead);
		DateTimeUtils::TryParseExactFormat(store.GetString(key), time);
	}
	return true;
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
