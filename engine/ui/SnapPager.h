#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"

// Turns the scroll view beside it into pages as large as its window. Released, the content glides to the nearest page, or to the
// next one after a fling, as quickly as the finger was; a finger that comes down meanwhile stops it. A turn of the mouse wheel
// is a page. The pages are the content's children; derive to move a few objects among many pages.
class SnapPager : public Component, public TakesDrag, public TakesWheel {
public:
	// Raised for each new page: once a glide has all but ended, or at once by SetPage. The first SetPage raises it in any case.
	Listeners<int> onPage;

	// Sets the pager up, also anew.
	void SetPageCount(int count);
	// Adds pages behind the others, or takes the last ones away. The present page stays.
	void ChangePageCount(int count);
	int GetPageCount() const { return int(places.size()); }
	int GetPage() const { return page; }
	int GetNearestPage() const;
	// Shows a page at once.
	void SetPage(int index);
	// The same, but the page is seen to come in from the side where it lies.
	void TurnTo(int index);
	void GlideTo(int index);
	// Glides back to the page that onPage named last, if it is on its way to another one.
	void GoBack();
	bool IsGliding() const { return isGliding; }
	// What the buttons and fast swipes do.
	virtual void GoNext() { GlideTo(page + 1); }
	virtual void GoPrevious() { GlideTo(page - 1); }

	bool SuitsDrag(Vector2 way) const override;
	void OnPrepareDrag(const PointerEvent& event) override;
	void OnBeginDrag(const PointerEvent& event) override;
	void OnEndDrag(const PointerEvent& event) override;
	void OnWheel(const PointerEvent& event) override;

protected:
	void OnStart() override;
	void OnUpdate() override;
	void OnResize() override;
	// Puts the objects of all pages to their places.
	virtual void PlacePages();
	// False for a page that can't be entered: no glide goes there, and a finger can hardly pull it into sight. The index may lie
	// outside of the pages.
	virtual bool CanGoTo(int) { return true; }
	// Called when a glide has ended, on any page.
	virtual void OnArrived() {}
	// Called when another page has become the nearest one, also while a finger drags.
	virtual void OnNearest(int) {}
	// Where a page's centre lies, from the content's centre.
	Vector2 GetPlace(int index) const { return -places[index]; }
	Node* GetContent() const { return view ? view->GetContent() : nullptr; }

	int startingPage = 0;
	float swipeSeconds = 0.3f;
	float swipeDistance = 100;
	float flingSpeed = 1000; // units a second from which a longer drag turns the page, too
	float glidePull = 16;    // the greater, the sooner it is there: here in half a second
	Ref<Button> btnPrevious;
	Ref<Button> btnNext;
	Ref<Node> dots; // one picture for each page
	Ref<Sprite> dotSprite;
	Ref<Sprite> chosenDotSprite;

	COMPONENT(SnapPager, Component, startingPage, swipeSeconds, swipeDistance, flingSpeed, glidePull, btnPrevious, btnNext, dots, dotSprite, chosenDotSprite)

private:
	void Measure(int count);
	void ShutPages();
	void StartGlide(int index);
	void Fling(float fingerSpeed);
	void Glide();
	float GetSwiped(const PointerEvent& event) const;
	int GetReleasedTo(float swiped, float flung) const;
	// The part of a way along the row of pages; it rises towards the next page. Across gives the way for such a part.
	float Along(Vector2 way) const { return isHorizontal ? -way.x : way.y; }
	Vector2 Across(float way) const { return isHorizontal ? Vector2(-way, 0) : Vector2(0, way); }
	void Tell();
	void FindDots();
	void ShowDot(int chosen);

	Ref<ScrollView> view;
	std::vector<Vector2> places; // of the content, for each page
	std::vector<Ref<Image>> dotImages;
	float pageSize = 0;
	bool isHorizontal = true;
	int page = 0;
	int toldPage = -1;
	int nearestPage = -1;
	int shownDot = -1;
	bool isGliding = false;
	float speed = 0; // of the glide, towards the next page
	int finger = -1; // has stopped the glide; -1: none
	bool isOnButton = false; // the finger that came down last
	double dragTime = 0;
	double wheelTime = -1;
};
