#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"

// Turns the scroll view beside it into pages as large as its window. Released, the content glides to the nearest page, or to the
// next one after a short fast swipe. The pages are the content's children; derive to move a few objects among many pages.
class SnapPager : public Component, public TakesDrag {
public:
	// Glided to a page.
	Listeners<int> onPage;

	void SetPageCount(int count);
	int GetPageCount() const { return int(places.size()); }
	int GetPage() const { return page; }
	int GetNearestPage() const;
	// At once.
	void SetPage(int index);
	void GlideTo(int index);
	bool IsGliding() const { return isGliding; }

	void OnBeginDrag(const PointerEvent& event) override;
	void OnDrag(const PointerEvent& event) override;
	void OnEndDrag(const PointerEvent& event) override;

protected:
	void OnStart() override;
	void OnUpdate() override;
	// Puts the objects of all pages to their places: from the content's centre.
	virtual void PlacePages();
	// A page that can't be entered refuses the glide.
	virtual bool CanGoTo(int) { return true; }
	virtual void OnArrived();
	Vector2 GetPlace(int index) const { return -places[index]; }

	int startingPage = 0;
	float swipeSeconds = 0.3f;
	float swipeDistance = 100;
	float glideRate = 10; // the part of the way that is left, covered in each second
	Ref<Button> btnPrevious;
	Ref<Button> btnNext;
	Ref<Node> dots; // one picture for each page
	Ref<Sprite> dotSprite;
	Ref<Sprite> chosenDotSprite;

	COMPONENT(SnapPager, Component, startingPage, swipeSeconds, swipeDistance, glideRate, btnPrevious, btnNext, dots, dotSprite, chosenDotSprite)

private:
	void ShowDots(int chosen);

	Ref<ScrollView> view;
	std::vector<Vector2> places; // of the content, for each page
	float pageSize = 0;
	int page = 0;
	int shownDot = -1;
	bool isGliding = false;
	bool isDragging = false;
	double dragTime = 0;
	Vector2 dragPlace;
};
