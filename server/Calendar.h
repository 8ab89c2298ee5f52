#pragma once

#include "engine/values/DateTime.h"

namespace Server {
	struct Period {
		DateTime from;
		DateTime to; // the first moment after it

		bool Has(DateTime now) const { return now >= from && now < to; }
	};
}

// When the contests run, in UTC. Each gives the one that began last, so it may be over.
namespace Server::Calendar {
	// Monday to Sunday, 00:00.
	Period GetWeeklyEvent(DateTime now);
	// Tuesday to Saturday, 00:00.
	Period GetTeamQuest(DateTime now);
	// From the 15th to the end of the month. Before the 15th, it is that of the month before.
	Period GetCompetition(DateTime now);
}
