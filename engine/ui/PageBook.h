#pragma once

#include "engine/ui/Button.h"

#include <vector>

class PageShade;
class Region;
class Sheet;

// A book whose papers turn: under the finger, by its buttons, or when ShowPageStart is called. It needs an Image beside it,
// which takes the finger where no page does. Pages are children of its node; each fills one half of the book.
//
//	+Image +PageBook papers=[{Front=@cover Back=@first} {Front=@second Back=@third}]
//
// All pages stay active, also those that lie below others, so that they can be filled and animated at any time.
class PageBook : public Component, public TakesDrag {
public:
	struct Paper {
		Ref<Node> Front; // on the right, until it is turned
		Ref<Node> Back;  // on the left, once it is turned
		RECORD(Front, Back)
	};
	std::vector<Paper> papers;
	// The first paper that isn't turned: its front lies open on the right, the back of the one before it on the left. One more
	// than the last paper when all are turned. After changing it, call ShowPageStart.
	int currentPaper = 0;
	// The last paper that can be turned. Below 0 in a template: the last one of all.
	int EndFlippingPaper = -1;

	// Puts all pages to their places. To be called after papers were added or taken away.
	void UpdatePages();
	// Turns to the current paper, over all papers between at once.
	void ShowPageStart();
	void GoNext();
	void GoPrevious();
	// Raised when a paper begins to turn, also under a finger.
	Listeners<> onTurn;
	// A paper is held or on its way.
	bool IsTurning() const { return from != to; }

	bool SuitsDrag(Vector2 way) const override;
	void OnBeginDrag(const PointerEvent& event) override;
	void OnDrag(const PointerEvent& event) override;
	void OnEndDrag(const PointerEvent& event) override;

protected:
	void OnCreate() override;
	void OnUpdate() override;
	void OnDisable() override;
	void OnResize() override;

private:
	float lift = 0.2f; // how far a turning corner rises, as a part of the page's height
	Ref<Button> btnPrevious;
	Ref<Button> btnNext;

	COMPONENT(PageBook, Component, papers, currentPaper, EndFlippingPaper, lift, btnPrevious, btnNext)

	// Places are units from the middle of the book, where the papers hang together.
	Vector2 GetPageSize() const;
	Vector2 GetRestingCorner(bool isTurned) const;
	Vector2 KeepAttached(Vector2 place) const;
	bool CanTurnTo(int paper) const;
	Node* GetFront(int paper) const;
	Node* GetBack(int paper) const;

	void Begin(int paper, bool isUpperCorner);
	void Glide(int paper, float seconds);
	void Land();
	void FollowFinger(float seconds);
	void Show();
	void ShowBent(Node* front, Node* back);
	void ShowShades(const Region& flap, Vector2 fold, Vector2 way);
	void SortPages(const std::vector<Node*>& topmost);
	PageShade* GetShade(Ref<PageShade>& shade);

	// The values of currentPaper before and after the present turn. Both are the same while the book rests.
	int from = 0;
	int to = 0;
	// Of the turning paper: the corner that is pulled, and where it is now.
	bool isUpper = false;
	Vector2 corner;
	// The corner glides from here to its resting place.
	Vector2 glideStart;
	float glideSeconds = 0;
	float glided = 0;
	// Or a finger holds the corner.
	int finger = -1;
	Vector2 fingerPlace;
	Vector2 lastFingerPlace;
	float heightOffset = 0; // from the finger to the corner
	float fingerSpeed = 0;

	Ref<PageShade> lowShade; // on the pages that lie still
	Ref<PageShade> highShade; // on the turning one
};
