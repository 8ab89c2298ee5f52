#pragma once

#include "engine/storage/Json.h"
#include "engine/values/OrderedMap.h"

// The named values of one analytics event: {{"res_id", 3}, {"location", "MAP"}}. Without any, the event isn't reported.
using AnalyticDatas = OrderedMap<std::string, Json>;
