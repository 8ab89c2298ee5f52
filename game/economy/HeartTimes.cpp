#include "game/economy/HeartTimes.h"

#include "engine/values/Clock.h"
#include "game/data/DataManagerBase.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableStore.h"
#include "game/foundation/DateTimeUtils.h"

DateTime HeartTimes::Read(const char* key) const {
	DateTime time;
	DateTimeUtils::TryParseExactFormat(store->GetString(key), time);
	return time;
}

void HeartTimes::Keep(const char* key, DateTime time) const {
	store->SetString(key, DateTimeUtils::ToStringFormatExact(time));
}

void HeartTimes::Forget(const char* key) const {
	if (!store->GetString(key).empty()) {
		store->SetString(key, "");
	}
}

int HeartTimes::CountSince(const char* key) const {
	const DateTime now = Clock::Now();
	const DateTime start = Read(key);
	if (start > now) {
		Keep(key, now);
		return 0;
	}
	return DateTimeUtils::CountSeconds(start, now);
}

// If the clock was set back, minutes would last for years: so no more is left than the settings' limit.
int HeartTimes::CountUnlimited(const char* key) const {
	const DateTime now = Clock::Now();
	const DateTime end = Read(key);
	if (end < now) {
		Forget(key);
		return 0;
	}
	const int left = DateTimeUtils::CountSeconds(now, end);
	auto table = GameConfigManager::Get<TableStore>();
	const int limit = table ? table->heartCfg.limitInfinity : 0;
	if (limit <= 0 || left <= limit) {
		return left;
	}
	Keep(key, now.AddSeconds(limit));
	return limit;
}
