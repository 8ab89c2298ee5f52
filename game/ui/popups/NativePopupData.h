#pragma once

#include "engine/core/Action.h"

#include <string>

// A question in a window of the system's own.
struct NativePopupData {
	std::string title;
	std::string message;
	std::string positiveBtn; // the buttons' labels
	std::string negativeBtn;
	Action<> onPositiveBtn;
	Action<> onNegativeBtn;
	bool cancelable = false; // it may be closed without an answer
};
