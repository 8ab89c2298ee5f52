#pragma once

#include "engine/storage/Json.h"
#include "engine/values/OrderedMap.h"

// The named values of one analytics event: {{"res_id", 3}, {"location", "MAP"}}. Empty ones mean: don't report it.
using AnalyticDatas = OrderedMap<std::string, Json>;
