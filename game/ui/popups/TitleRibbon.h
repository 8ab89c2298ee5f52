#pragma once

#include "engine/ui/Layout.h"

class Text;

// Makes a panel's ribbon as wide as its title needs. Titles too long for the panel shrink.
class TitleRibbon : public LayoutController {
public:
	bool Measure(int, Extent&) override { return false; }

protected:
	void Arrange(int axis) override;

private:
	Ref<Text> txtTitle;
	float air = 230;      // beside the title
	float minWidth = 480;
	float margin = 96;    // kept from the panel's corners, where the close button is

	COMPONENT(TitleRibbon, LayoutController, txtTitle, air, minWidth, margin)
};
