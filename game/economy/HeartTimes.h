#pragma once

#include "engine/values/DateTime.h"

class DataManagerBase;

// The moments by which hearts come and go, as texts in a player's store and by the device's clock. An empty text means that there
// is none, and reads as the year 1. HeartController has its own, and so has the world tour.
class HeartTimes {
public:
	explicit HeartTimes(DataManagerBase* store) : store(store) {}

	DateTime Read(const char* key) const;
	void Keep(const char* key, DateTime time) const;
	void Forget(const char* key) const;
	// Seconds since that moment. If the clock was set back behind it, they begin anew, or the player would wait much longer.
	int CountSince(const char* key) const;
	// Seconds until that moment, up to which hearts are unlimited. Once it has passed it is forgotten.
	int CountUnlimited(const char* key) const;

private:
	DataManagerBase* store;
};
