#pragma once

// The weekly restaurant event's course.
class EventControler {
public:
	// The map has its button.
	static bool IsShowEventBtn();
	static inline int currentRestPlay = 0; // its restaurant whose endless level is being played
};
