#include "engine/ui/SnapPager.h"

#include "engine/core/Time.h"

#include <algorithm>
#include <cmath>

REGISTER(SnapPager)

void SnapPager::OnStart() {
	auto* scroll = node->Get<ScrollView>();
	if (places.empty() && scroll && scroll->GetContent()) {
		SetPageCount(int(scroll->GetContent()->GetChildCount()));
	}
}

void SnapPager::SetPageCount(int count) {
	view = node->Get<ScrollView>();
	view->SetInertia(false);
	isHorizontal = view->IsHorizontal() || !view->IsVertical();
	if (view->IsHorizontal() == view->IsVertical()) {
		Log::Warning("Confusing setting of horizontal/vertical direction. Default set to horizontal.");
		view->SetDirections(true, false);
	}
	isGliding = false;
	Measure(count);
	SetPage(startingPage);
	FindDots();
	ShowDot(startingPage);
	auto wire = [this](Button* button, void (SnapPager::*go)()) {
		if (button) {
			button->onClick.Remove(this, go);
			button->onClick.Add(this, go);
		}
	};
	wire(btnPrevious, &SnapPager::GoPrevious);
	wire(btnNext, &SnapPager::GoNext);
}

// Pages are whole units wide, so that their pictures stay sharp.
void SnapPager::Measure(int count) {
	Vector2 window = node->GetSize();
	pageSize = std::floor(isHorizontal ? window.x : window.y);
	float length = pageSize * count;
	float first = std::floor(length / 2) - std::floor(pageSize / 2);
	places.clear();
	for (int i = 0; i < count; i++) {
		float way = first - i * pageSize;
		places.push_back(isHorizontal ? Vector2(way, 0) : Vector2(0, -way));
	}
	Node* content = GetContent();
	content->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
	content->SetPivot({0.5f, 0.5f});
	content->SetSizeDelta(isHorizontal ? Vector2(length, 0) : Vector2(0, length));
	PlacePages();
}

void SnapPager::PlacePages() {
	const auto& pages = GetContent()->GetChildren();
	for (size_t i = 0; i < std::min(pages.size(), places.size()); i++) {
		pages[i]->SetAnchoredPosition(GetPlace(int(i)));
	}
}

void SnapPager::OnResize() {
	if (view && std::floor(isHorizontal ? node->GetSize().x : node->GetSize().y) != pageSize) {
		Measure(GetPageCount());
		SetPage(page);
	}
}

// --- pages ---

int SnapPager::GetNearestPage() const {
	int nearest = page;
	float least = INFINITY;
	for (int i = 0; i < GetPageCount(); i++) {
		float way = (places[i] - GetContent()->GetAnchoredPosition()).LengthSquared();
		if (way < least) {
			least = way;
			nearest = i;
		}
	}
	return nearest;
}

void SnapPager::SetPage(int index) {
	if (places.empty()) {
		return;
	}
	isGliding = false;
	page = std::clamp(index, 0, GetPageCount() - 1);
	GetContent()->SetAnchoredPosition(places[page]);
	ShowDot(page);
	Tell();
}

void SnapPager::GlideTo(int index) {
	if (!places.empty() && CanGoTo(index)) {
		StartGlide(index);
	}
}

void SnapPager::StartGlide(int index) {
	page = std::clamp(index, 0, GetPageCount() - 1);
	isGliding = true;
}

void SnapPager::Tell() {
	if (page != toldPage && !onPage.IsEmpty()) {
		toldPage = page;
		onPage.Raise(page);
	}
}

void SnapPager::OnUpdate() {
	if (!isGliding) {
		return;
	}
	Node* content = GetContent();
	Vector2 target = places[page];
	content->SetAnchoredPosition(Lerp(content->GetAnchoredPosition(), target, std::min(glideRate * Time::unscaledDelta, 1.f)));
	if ((content->GetAnchoredPosition() - target).LengthSquared() < 0.25f) {
		content->SetAnchoredPosition(target);
		isGliding = false;
		view->Stop();
		OnArrived();
		Tell();
	}
	ShowDot(GetNearestPage());
}

// --- touches ---

bool SnapPager::SuitsDrag(Vector2 way) const {
	return view && view->SuitsDrag(way);
}

void SnapPager::OnBeginDrag(const PointerEvent&) {
	isGliding = false;
	if (!places.empty()) {
		dragTime = Time::real;
		dragPlace = GetContent()->GetAnchoredPosition();
	}
}

void SnapPager::OnDrag(const PointerEvent&) {
	if (!places.empty()) {
		ShowDot(GetNearestPage());
	}
}

void SnapPager::OnEndDrag(const PointerEvent&) {
	if (places.empty()) {
		return;
	}
	Vector2 way = GetContent()->GetAnchoredPosition() - dragPlace;
	float swiped = isHorizontal ? -way.x : way.y;
	bool isFast = Time::real - dragTime < swipeSeconds && std::abs(swiped) > swipeDistance && std::abs(swiped) < pageSize;
	if (!isFast) {
		GlideTo(GetNearestPage());
	} else if (swiped > 0) {
		GoNext();
	} else {
		GoPrevious();
	}
	// Refused: it doesn't stay between two pages.
	if (!isGliding) {
		StartGlide(page);
	}
}

// --- dots ---

void SnapPager::FindDots() {
	dotImages.clear();
	shownDot = -1;
	if (!dotSprite || !chosenDotSprite) {
		return;
	}
	if (!dots || int(dots->GetChildCount()) != GetPageCount()) {
		Log::Warning("Different count of pages and selection icons - will not show page selection");
		return;
	}
	for (Node* dot : dots->GetChildren()) {
		dotImages.emplace_back(dot->Get<Image>());
		if (!dotImages.back()) {
			Log::Warning("Page selection icon at position " + std::to_string(dotImages.size() - 1) + " is missing Image component");
		}
	}
}

void SnapPager::ShowDot(int chosen) {
	if (chosen == shownDot || chosen < 0 || chosen >= int(dotImages.size())) {
		return;
	}
	auto show = [this](int index, Sprite* sprite) {
		if (index >= 0 && dotImages[index]) {
			dotImages[index]->SetSprite(sprite);
			dotImages[index]->SetNativeSize();
		}
	};
	show(shownDot, dotSprite);
	show(chosen, chosenDotSprite);
	shownDot = chosen;
}
