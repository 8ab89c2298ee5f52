#pragma once

// The weekly restaurant event's course.
class EventControler {
public:
	static inline int currentRestPlay = 0; // its restaurant whose endless level is being played
};
