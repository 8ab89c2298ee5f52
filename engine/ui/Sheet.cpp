#include "engine/ui/Sheet.h"

// What it does is done where things are drawn and touched: see DrawList.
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
