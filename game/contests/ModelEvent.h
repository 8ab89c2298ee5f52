#pragma once

// The weekly restaurant event, as the server describes it.
struct ModelEvent {
	int id = 0;
};
