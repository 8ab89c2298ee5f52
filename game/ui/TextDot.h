#pragma once

#include "engine/core/Members.h"
#include "engine/core/Ref.h"

class Text;

// A row such as "Score ........ 250". Its labels have a ContentSizeFitter each, the first and the last one hang on their own
// left edges. Screens have it as a field.
struct TextDot {
	Ref<Text> txtBegin;
	Ref<Text> txtEnd;
	Ref<Text> txtDot;
	float MaxBeginTextWidth = 150;
	float MaxEndTextWidth = 100;
	float WIDTH_TOTAL = 420; // from the first text to the last one

	// Fits the dots between the texts. Call it when these have changed.
	void UpdateUI();
	RECORD(txtBegin, txtEnd, txtDot, MaxBeginTextWidth, MaxEndTextWidth)
};
