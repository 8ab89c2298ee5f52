#include "engine/ui/ScrollView.h"

#include "engine/core/Time.h"
#include "engine/ui/Layout.h"
#include "engine/ui/UICamera.h"

#include <algorithm>
#include <cmath>

REGISTER(ScrollView)

namespace {
	const double traceTime = 0.1;  // a finger that rested so long before it left gives no speed
	const float slowest = 10;      // units a second; slower than that is standing still
	const float returnPull = 20;   // back at its end in about a quarter of a second
	const float stretch = 0.55f;
	const float wheelStep = 120;

	// A content that is pulled beyond its end follows the finger less and less.
	float Stretch(float beyond, float window) {
		float way = std::abs(beyond);
		return window <= 0 ? 0 : std::copysign((1 - 1 / (way * stretch / window + 1)) * window, beyond);
	}

	// How far a finger would have pulled to stretch it so.
	float Unstretch(float shown, float window) {
		float way = std::min(std::abs(shown), window * 0.99f);
		return window <= 0 ? 0 : std::copysign(way / (window - way) * window / stretch, shown);
	}
}

const Node* ScrollView::GetWindow() const {
	return content && content->GetParent() ? content->GetParent() : node;
}

Vector2 ScrollView::GetViewportSize() const {
	return GetWindow()->GetSize();
}

Rect ScrollView::GetContentRect() const {
	Vector2 scale = content->GetLocalScale();
	Vector2 size = content->GetSize() * scale;
	Vector2 corner = Vector2(content->GetLocalPosition()) - size * content->GetPivot();
	return {corner.x, corner.y, size.x, size.y};
}

void ScrollView::SetDirections(bool isHorizontal, bool isVertical) {
	horizontal = isHorizontal;
	vertical = isVertical;
}

Vector2 ScrollView::GetReturn(Vector2 move) const {
	Rect window = GetWindow()->GetRect();
	Rect rect = GetContentRect();
	rect = {rect.x + shutLow.x, rect.y + shutLow.y, rect.width - shutLow.x - shutHigh.x, rect.height - shutLow.y - shutHigh.y};
	// A content that is smaller than the window stays at the edge that it hangs on.
	Vector2 spare(std::max(window.width - rect.width, 0.f), std::max(window.height - rect.height, 0.f));
	Vector2 min = rect.Min() + move - spare * content->GetPivot();
	Vector2 max = min + rect.Size() + spare;
	auto find = [](float low, float high, float windowLow, float windowHigh) {
		return low > windowLow + 0.01f ? windowLow - low : high < windowHigh - 0.01f ? windowHigh - high : 0;
	};
	return Mask({find(min.x, max.x, window.x, window.Max().x), find(min.y, max.y, window.y, window.Max().y)});
}

void ScrollView::Put(Vector2 position) {
	if (!(position == content->GetAnchoredPosition())) {
		content->SetAnchoredPosition(position);
		OnMoved();
	}
}

void ScrollView::MoveContent(Vector2 move) {
	contentStart += move;
	for (Moment& moment : trace) {
		moment.position += move;
	}
	Put(content->GetAnchoredPosition() + move);
}

// --- position ---

Vector2 ScrollView::GetNormalizedPosition() const {
	if (!content) {
		return {};
	}
	Rect window = GetWindow()->GetRect();
	Rect rect = GetContentRect();
	// Exactly 0 or 1 at the ends, whatever the sizes add up to: screens ask whether the last row is reached.
	auto find = [](float hidden, float before) {
		return hidden <= 0.01f || std::abs(before) < 0.01f ? 0 : std::abs(hidden - before) < 0.01f ? 1 : before / hidden;
	};
	return {find(rect.width - window.width, window.x - rect.x), find(rect.height - window.height, window.y - rect.y)};
}

void ScrollView::SetNormalizedPosition(Vector2 position) {
	if (!content) {
		return;
	}
	Layout::Rebuild(content);
	Stop();
	// A list may learn only on the way how large its rows are.
	for (int tries = 0; tries < 4; tries++) {
		Vector2 hidden = GetContentRect().Size() - GetWindow()->GetSize();
		Vector2 move = (GetNormalizedPosition() - position) * hidden;
		move = {hidden.x > 0 ? move.x : 0, hidden.y > 0 ? move.y : 0};
		if (move.Length() < 0.01f) {
			return;
		}
		MoveContent(move);
	}
}

void ScrollView::SetHorizontalPosition(float position) {
	SetNormalizedPosition({position, GetVerticalPosition()});
}

void ScrollView::SetVerticalPosition(float position) {
	SetNormalizedPosition({GetHorizontalPosition(), position});
}

void ScrollView::Show(Node* item) {
	Layout::Rebuild(content);
	const Node* window = GetWindow();
	Rect place = item->GetWorldRect();
	Vector2 min = window->ToLocal(place.Min());
	Vector2 max = window->ToLocal(place.Max());
	Rect rect = window->GetRect();
	auto find = [](float low, float high, float windowLow, float windowHigh) {
		return high > windowHigh ? windowHigh - high : low < windowLow ? windowLow - low : 0;
	};
	Stop();
	MoveContent(Mask({find(min.x, max.x, rect.x, rect.Max().x), find(min.y, max.y, rect.y, rect.Max().y)}));
}

// --- touches ---

bool ScrollView::SuitsDrag(Vector2 way) const {
	return !isLed && (std::abs(way.x) > std::abs(way.y) ? horizontal : vertical); // a led view leaves drags to its leader
}

void ScrollView::OnPrepareDrag(const PointerEvent&) {
	velocity = {};
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
	if (isDragging || !content) {
		return;
	}
	isDragging = true;
	finger = event.finger;
	velocity = {};
	dragStart = UICamera::ToLocal(GetWindow(), event.dragPosition);
	// A content that is caught on its way back from beyond an end stays under the finger.
	Vector2 back = GetReturn();
	Vector2 window = GetViewportSize();
	contentStart = content->GetAnchoredPosition() + back - Vector2(Unstretch(back.x, window.x), Unstretch(back.y, window.y));
	trace.clear();
	Trace(Time::real - Time::unscaledDelta);
	onBeginDrag.Raise(event);
}

void ScrollView::OnDrag(const PointerEvent& event) {
	if (!isDragging || event.finger != finger || !content) {
		return;
	}
	Vector2 way = UICamera::ToLocal(GetWindow(), event.position) - dragStart;
	Vector2 move = Mask(contentStart + way - content->GetAnchoredPosition());
	Vector2 back = GetReturn(move);
	Vector2 window = GetViewportSize();
	move += back - Vector2(Stretch(back.x, window.x), Stretch(back.y, window.y));
	Put(content->GetAnchoredPosition() + move);
	Trace(Time::real);
	MeasureSpeed();
	onDrag.Raise(event);
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
	if (isDragging && event.finger == finger) {
		isDragging = false;
		MeasureSpeed();
		trace.clear();
		onEndDrag.Raise(event);
	}
}

void ScrollView::Trace(double time) {
	std::erase_if(trace, [&](const Moment& moment) { return moment.time < time - traceTime; });
	trace.push_back({time, content->GetAnchoredPosition()});
}

void ScrollView::MeasureSpeed() {
	velocity = {};
	std::erase_if(trace, [](const Moment& moment) { return moment.time < Time::real - traceTime; });
	if (trace.size() > 1 && trace.back().time > trace.front().time) {
		velocity = Mask(trace.back().position - trace.front().position) / float(trace.back().time - trace.front().time);
	}
}

void ScrollView::OnWheel(const PointerEvent& event) {
	if (!content || isLed) {
		return;
	}
	velocity = {};
	// A wheel with one direction scrolls a horizontal view too.
	Vector2 turns = vertical ? event.wheel : Vector2(event.wheel.x - event.wheel.y, 0);
	Vector2 move = Mask(-turns * wheelStep);
	MoveContent(move + GetReturn(move));
}

// --- frames ---

void ScrollView::OnCreate() {
	if (verticalScrollbar) {
		verticalScrollbar->onChanged.Add(this, &ScrollView::SetVerticalPosition);
	}
	if (content) {
		lastPosition = content->GetAnchoredPosition();
	}
}

void ScrollView::OnDisable() {
	isDragging = false;
	velocity = {};
}

float ScrollView::Spring(float way, float& speed, float seconds, float pull) {
	float fade = std::exp(-pull * seconds);
	float change = speed - pull * way;
	float rest = (-way + change * seconds) * fade;
	speed = (speed - pull * change * seconds) * fade;
	return way + rest;
}

void ScrollView::Glide(float seconds) {
	Vector2 back = GetReturn();
	auto step = [&](float& speed, float beyond) {
		if (beyond != 0) {
			float move = Spring(beyond, speed, seconds, returnPull);
			if (std::abs(beyond - move) < 0.1f && std::abs(speed) < slowest) {
				speed = 0;
				return beyond;
			}
			return move;
		}
		speed *= std::pow(deceleration, seconds);
		speed = std::abs(speed) < slowest ? 0 : speed;
		return speed * seconds;
	};
	MoveContent(Mask({step(velocity.x, back.x), step(velocity.y, back.y)}));
}

void ScrollView::OnUpdate() {
	if (!content) {
		return;
	}
	if (!isDragging && !isLed) {
		Glide(Time::unscaledDelta);
	}
	Vector2 position = content->GetAnchoredPosition();
	if (!(position == lastPosition)) {
		lastPosition = position;
		onScroll.Raise();
	}
	ShowBar();
}

// The bar is seen only while there is something to scroll.
void ScrollView::ShowBar() {
	if (!verticalScrollbar) {
		return;
	}
	float shown = GetViewportSize().y;
	float whole = GetContentRect().height;
	verticalScrollbar->node->SetActive(whole > shown + 1);
	verticalScrollbar->SetSize(whole > 0 ? shown / whole : 1);
	verticalScrollbar->ShowValue(GetVerticalPosition());
}
