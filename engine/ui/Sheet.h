#pragma once

#include "engine/core/Component.h"
#include "engine/drawing/Region.h"

// Shows its node and all below it elsewhere, in part or not at all, while they stay active and where they are. A PageBook turns
// its pages with it. What isn't shown as it stands takes no touches.
class Sheet : public Component {
public:
	void Hide();
	void ShowWhole();
	// Moved and then cut to the region. Both are in units of the node's parent.
	void ShowPart(const Affine& view, const Region& region);

	bool IsWhole() const { return !isHidden && !isCut; }

private:
	friend class DrawList;
	bool isHidden = false;
	bool isCut = false;
	Affine view;
	Region region;

	COMPONENT(Sheet, Component)
};
