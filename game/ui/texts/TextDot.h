#pragma once

#include "engine/core/Members.h"
#include "engine/core/Ref.h"

class Text;

// A row such as "Score ........ 250". The first label starts at its pivot, the last one ends there, and each has a
// ContentSizeFitter. Screens have it as a field.
struct TextDot {
	Ref<Text> txtBegin;
	Ref<Text> txtEnd;
	Ref<Text> txtDot;
	float MaxBeginTextWidth = 150;
	float MaxEndTextWidth = 100;
	float WIDTH_TOTAL = 420; // from the first text's start to the last one's end

	// Fits the dots between the texts. Call it when these have changed.
	void UpdateUI();
	RECORD(txtBegin, txtEnd, txtDot, MaxBeginTextWidth, MaxEndTextWidth)
};
