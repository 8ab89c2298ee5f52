#pragma once

#include "engine/ui/SnapPager.h"

// The pager of the world map: a page for each restaurant, in the map's order, shown by a few objects that move along. A page
// whose restaurant can't be played yet springs back. WorldMapController fills the objects, and hears by onPage where it settles.
class ScrollSnapRect : public SnapPager {
public:
	void InitScroll(int totalItem);
	// Puts one of the objects where that page is.
	void MoveItemPos(int indexItem, int newIndexPos);
	// To the page beside this one, if there is one.
	void NextScreen();
	void PreviousScreen();
	void GoNext() override { NextScreen(); }
	void GoPrevious() override { PreviousScreen(); }

	// Another page has come nearer than the others, also while a finger drags: what lies beside it may be seen soon.
	Listeners<int> onNearest;

protected:
	void OnUpdate() override;
	void OnResize() override;
	void PlacePages() override;
	bool CanGoTo(int index) override;
	void OnNearest(int index) override { onNearest.Raise(index); }

private:
	void LerpToPage(int aPageIndex);
	void PlaceItem(size_t index);

	std::vector<Ref<Node>> listItemsRectransform;
	std::vector<int> itemPages; // where each of them is
	float pulled = 0; // beyond the first page, or, below 0, beyond the last
	float gap = 0;    // between two pages

	COMPONENT(ScrollSnapRect, SnapPager, listItemsRectransform)
};
