#pragma once

#include "game/foundation/RectTransformData.h"

#include <vector>

struct SpecificScreenConfigInfo {
	float radio = 0; // the longer side of the screen by the shorter one
	bool validIfBigger = false; // for longer screens than that; otherwise for shorter ones
	bool removeIt = false;      // the item isn't there
	std::vector<QuillBarrow::RectTransformData> newRectTransformData; // what isn't 0 replaces the item's own
	RECORD(radio, validIfBigger, removeIt, newRectTransformData)

	// Null when that position stays as it is.
	const QuillBarrow::RectTransformData* GetRect(int index) const;
};

// Other places for an item on screens of another shape.
struct SpecificScreenConfigData {
	std::vector<SpecificScreenConfigInfo> infos;
	RECORD(infos)

	// The first that fits this shape; null when none does.
	const SpecificScreenConfigInfo* Find(float ratio) const;
};
