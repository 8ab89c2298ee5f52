#pragma once

#include "game/data/DataRecordStore.h"

struct ModelAppRequestData {
	std::string id;   // the friend's, in the social network
	std::string time; // the day of the last request
	RECORD(id, time)
};

// Which friends were asked for hearts today. Stays on this device.
class DataAppRequest : public DataRecordStore<std::string, ModelAppRequestData> {
public:
	std::string GetStorageKeyPrefix() const override { return "app_request_data"; }
};
