#pragma once

namespace EventSP {
	// The card event, as its table describes it.
	struct EventData {
		int event_id = 0;
	};
}
