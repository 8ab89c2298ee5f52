#pragma once

#include "game/data/ConfigText.h"
#include "game/seasons/EventData.h"

// The card event that comes next or runs now.
class TableSpecialEvent {
	CONFIG_TABLE(TableSpecialEvent, "table_special_event.json")
	std::shared_ptr<EventSP::EventData> data = std::make_shared<EventSP::EventData>(); // null when the file is empty
};
