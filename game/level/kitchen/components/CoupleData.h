#pragma once

#include "engine/core/Members.h"

#include <string>

struct CoupleInfo {
	std::string linkedItemName;
	int indexOfLinkedItemName = 0;
	RECORD(linkedItemName, indexOfLinkedItemName)
};

// A part of another item comes and goes with any part of this one.
struct CoupleData {
	CoupleInfo info;
	RECORD(info)
};
