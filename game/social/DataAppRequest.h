#pragma once

#include "game/data/DataManagerBase.h"

// The requests for hearts between friends. Stays on this device.
class DataAppRequest : public DataManagerBase {
public:
	std::string GetStorageKeyPrefix() const override { return "app_request_data"; }
	std::string GetRecordKey() const override { return "app_request_data"; }
};
