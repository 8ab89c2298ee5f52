#include "engine/ui/Sheet.h"

// DrawList reads it whenever things are drawn or touched.
REGISTER(Sheet)

void Sheet::Hide() {
	isHidden = true;
}

void Sheet::ShowWhole() {
	isHidden = isCut = false;
}

void Sheet::ShowPart(const Affine& newView, const Region& newRegion) {
	isHidden = newRegion.IsEmpty();
	isCut = true;
	view = newView;
	region = newRegion;
}
