#pragma once

#include "engine/core/Members.h"

// What is compared of one restaurant when the server's progress may be ahead of this device's.
struct UserCompareData {
	int map_id = 0;
	int local_upgrade_count = 0;
	int server_upgrade_count = 0;
	int local_coin = 0;
	int server_coin = 0;
	RECORD(map_id, local_upgrade_count, server_upgrade_count, local_coin, server_coin)
};
