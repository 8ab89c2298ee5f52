#pragma once

// Which feature a link that opened the game asks for.
enum class DEEP_LINK_ACTION : int {
	NONE,
	EVENT_QM,         // the weekly competition
	EVENT_WKZ,        // the weekly restaurant event
	EVENT_WORLD_TOUR,
	EVENT_TEAM_QUEST,
	EVENT_BOOK,       // the recipe collection
	GIFT_CODE,
};
