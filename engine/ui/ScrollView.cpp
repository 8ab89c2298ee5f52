#include "engine/ui/ScrollView.h"

#include "engine/core/Time.h"
#include "engine/ui/Layout.h"
#include "engine/ui/UICamera.h"

#include <algorithm>
#include <cmath>

REGISTER(ScrollView)

namespace {
	// A content that is pulled beyond its end follows the finger less and less.
	float Stretch(float beyond, float window) {
		float way = std::abs(beyond);
		return window <= 0 ? 0 : std::copysign((1 - 1 / (way * 0.55f / window + 1)) * window, beyond);
	}

	// Back to its end in about a quarter of a second, without swinging.
	void Spring(float& move, float& speed, float way, float seconds) {
		const float pull = 20;
		float fade = std::exp(-pull * seconds);
		float change = speed - pull * way;
		float rest = (-way + (speed + pull * -way) * seconds) * fade;
		speed = (speed - pull * (speed + pull * -way) * seconds) * fade;
		move = way + rest;
		(void)change;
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
	// A content that is smaller than the window stays at the edge that it hangs on.
	Vector2 spare(std::max(window.width - rect.width, 0.f), std::max(window.height - rect.height, 0.f));
	Vector2 min = rect.Min() + move - spare * content->GetPivot();
	Vector2 max = min + rect.Size() + spare;
	auto find = [](float low, float high, float windowLow, float windowHigh) {
		return low > windowLow + 0.001f ? windowLow - low : high < windowHigh - 0.001f ? windowHigh - high : 0;
	};
	return Mask({find(min.x, max.x, window.x, window.Max().x), find(min.y, max.y, window.y, window.Max().y)});
}

void ScrollView::MoveContent(Vector2 move) {
	content->SetAnchoredPosition(content->GetAnchoredPosition() + move);
	contentStart += move;
}

// --- position ---

Vector2 ScrollView::GetNormalizedPosition() const {
	if (!content) {
		return {};
	}
	Rect window = GetWindow()->GetRect();
	Rect rect = GetContentRect();
	auto find = [](float hidden, float before) { return hidden > 0.01f ? before / hidden : 0; };
	return {find(rect.width - window.width, window.x - rect.x), find(rect.height - window.height, window.y - rect.y)};
}

void ScrollView::SetNormalizedPosition(Vector2 position) {
	if (!content) {
		return;
	}
	Layout::Rebuild(content);
	Vector2 hidden = GetContentRect().Size() - GetWindow()->GetSize();
	Vector2 move = (GetNormalizedPosition() - position) * hidden;
	MoveContent({hidden.x > 0 ? move.x : 0, hidden.y > 0 ? move.y : 0});
	velocity = {};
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
	MoveContent(Mask({find(min.x, max.x, rect.x, rect.Max().x), find(min.y, max.y, rect.y, rect.Max().y)}));
	velocity = {};
}

// --- touches ---

bool ScrollView::SuitsDrag(Vector2 way) const {
	return std::abs(way.x) > std::abs(way.y) ? horizontal : vertical;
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
	dragStart = UICamera::ToLocal(GetWindow(), event.position);
	contentStart = content->GetAnchoredPosition();
	onBeginDrag.Raise(event);
}

void ScrollView::OnDrag(const PointerEvent& event) {
	if (!isDragging || event.finger != finger || !content) {
		return;
	}
	Vector2 way = UICamera::ToLocal(GetWindow(), event.position) - dragStart;
	Vector2 move = Mask(contentStart + way - content->GetAnchoredPosition());
	Vector2 back = GetReturn(move);
	move += back;
	if (elastic) {
		Vector2 window = GetViewportSize();
		move -= Vector2(Stretch(back.x, window.x), Stretch(back.y, window.y));
	}
	content->SetAnchoredPosition(content->GetAnchoredPosition() + move);
	onDrag.Raise(event);
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
	if (isDragging && event.finger == finger) {
		isDragging = false;
		onEndDrag.Raise(event);
	}
}

void ScrollView::OnWheel(const PointerEvent& event) {
	if (!content) {
		return;
	}
	velocity = {};
	Vector2 turns = vertical ? event.wheel : Vector2(event.wheel.x + event.wheel.y, 0);
	Vector2 move = Mask(Vector2(turns.x, -turns.y) * wheelStep);
	MoveContent(move + GetReturn(move));
}

// --- frames ---

void ScrollView::OnCreate() {
	auto follow = [this](Ref<Scrollbar>& bar, bool isVertical) {
		if (bar) {
			bar->onChanged.Add(Action<float>(this, [this, isVertical](float value) { isVertical ? SetVerticalPosition(value) : SetHorizontalPosition(value); }));
		}
	};
	follow(horizontalScrollbar, false);
	follow(verticalScrollbar, true);
	if (content) {
		lastPosition = content->GetAnchoredPosition();
	}
}

void ScrollView::OnDisable() {
	isDragging = false;
	velocity = {};
}

void ScrollView::Glide(float seconds) {
	Vector2 back = GetReturn();
	Vector2 move;
	auto step = [&](float& way, float& speed, float beyond) {
		if (beyond != 0 && elastic) {
			Spring(way, speed, beyond, seconds);
			if (std::abs(beyond - way) < 0.1f && std::abs(speed) < 10) {
				way = beyond;
				speed = 0;
			}
			return;
		}
		speed = inertia ? speed * std::pow(deceleration, seconds) : 0;
		speed = std::abs(speed) < 1 ? 0 : speed;
		way = speed * seconds;
	};
	step(move.x, velocity.x, back.x);
	step(move.y, velocity.y, back.y);
	move = Mask(move);
	if (!elastic) {
		Vector2 beyond = GetReturn(move);
		move += beyond;
		velocity = {beyond.x != 0 ? 0 : velocity.x, beyond.y != 0 ? 0 : velocity.y};
	}
	if (!(move == Vector2())) {
		MoveContent(move);
	}
}

void ScrollView::OnUpdate() {
	if (!content) {
		return;
	}
	float seconds = Time::unscaledDelta;
	if (!isDragging) {
		Glide(seconds);
	} else if (inertia && seconds > 0) {
		Vector2 now = (content->GetAnchoredPosition() - lastPosition) / seconds;
		velocity = Lerp(velocity, now, std::min(seconds * 10, 1.f));
	}
	Vector2 position = content->GetAnchoredPosition();
	if (!(position == lastPosition)) {
		lastPosition = position;
		onScroll.Raise();
	}
	ShowBars();
}

void ScrollView::ShowBars() {
	if (!horizontalScrollbar && !verticalScrollbar) {
		return;
	}
	Vector2 window = GetViewportSize();
	Vector2 size = GetContentRect().Size();
	Vector2 position = GetNormalizedPosition();
	if (horizontalScrollbar && size.x > 0) {
		horizontalScrollbar->SetSize(window.x / size.x);
		horizontalScrollbar->SetValue(position.x);
	}
	if (verticalScrollbar && size.y > 0) {
		verticalScrollbar->SetSize(window.y / size.y);
		verticalScrollbar->SetValue(position.y);
	}
}
