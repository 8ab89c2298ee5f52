#pragma once

#include "engine/ui/Layout.h"

enum class FitMode { Off, Min, Preferred };
ENUM_NAMES(FitMode, "off", "min", "preferred")

// Gives its node the size that its text, picture or layout wants.
class ContentSizeFitter : public LayoutController {
public:
	void SetHorizontalFit(FitMode mode) { horizontal = mode; }
	bool Measure(int, Extent&) override { return false; }

protected:
	void Arrange(int axis) override;

	FitMode horizontal = FitMode::Off;
	FitMode vertical = FitMode::Off;

	COMPONENT(ContentSizeFitter, LayoutController, horizontal, vertical)
};
