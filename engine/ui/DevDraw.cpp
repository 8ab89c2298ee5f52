#include "engine/ui/DevDraw.h"

#include "engine/drawing/Font.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/UICamera.h"

#include <algorithm>

Listeners<> DevDraw::onDraw;

static void DrawRect(Rect rect, Color color) {
	Color32 bytes = Color(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
	Vector2 end = rect.Max();
	const Vertex corners[] = {{rect.Min(), bytes, {}}, {{end.x, rect.y}, bytes, {}}, {end, bytes, {}}, {{rect.x, end.y}, bytes, {}}};
	const int indices[] = {0, 1, 2, 0, 2, 3};
	Painter::Draw(nullptr, corners, indices);
}

void DevDraw::Draw() {
	onDraw.Raise();
}

static TextStyle GetTextStyle(const DevDraw::Style& style) {
	TextStyle textStyle;
	textStyle.size = style.size;
	textStyle.color = style.color;
	if (!style.isCentered) {
		textStyle.horizontal = HorizontalAlign::Left;
		textStyle.vertical = VerticalAlign::Top;
	}
	return textStyle;
}

static void DrawText(Rect rect, const std::string& text, const TextStyle& style) {
	Fonts::Shape(text, style, rect.Size(), 1).Draw({{1, 0}, {0, -1}, {rect.x, rect.y + rect.height}});
}

void DevDraw::Box(Rect rect, const std::string& text, const Style& style) {
	if (style.background.a > 0) {
		DrawRect(rect, style.background);
	}
	DrawText(rect, text, GetTextStyle(style));
}

// In pixels from the upper left corner.
static Vector2 GetFinger() {
	Vector2 finger = Pointer::GetPosition();
	return {finger.x, UICamera::GetScreenSize().y - finger.y};
}

// Draws a scroll bar, and says where the view begins within all there is to see. A finger on the bar takes the view's middle along.
static float DragBar(Rect bar, bool isUpright, float view, float all, float place) {
	if (all <= view) {
		return 0;
	}
	DrawRect(bar, {0.2f, 0.2f, 0.25f, 0.9f});
	if (bar.Contains(GetFinger()) && Pointer::IsHeld()) {
		float part = isUpright ? (GetFinger().y - bar.y) / bar.height : (GetFinger().x - bar.x) / bar.width;
		place = part * all - view / 2;
	}
	place = std::clamp(place, 0.0f, all - view);
	Rect handle = isUpright ? Rect{bar.x, bar.y + bar.height * place / all, bar.width, bar.height * view / all}
							: Rect{bar.x + bar.width * place / all, bar.y, bar.width * view / all, bar.height};
	DrawRect(handle, {0.5f, 0.6f, 0.8f, 0.9f});
	return place;
}

void DevDraw::Scroll(Rect rect, const std::string& text, const Style& style, Vector2 bars, Vector2& place) {
	DrawRect(rect, style.background);
	TextStyle textStyle = GetTextStyle(style);
	textStyle.wraps = textStyle.isRich = false;
	Vector2 view = rect.Size() - bars;
	Vector2 all = Fonts::Measure(text, textStyle);
	place.x = DragBar({rect.x, rect.y + view.y, view.x, bars.y}, false, view.x, all.x, place.x);
	place.y = DragBar({rect.x + view.x, rect.y, bars.x, view.y}, true, view.y, all.y, place.y);
	Painter::PushClip({rect.x, rect.y, view.x, view.y});
	DrawText({rect.x - place.x, rect.y - place.y, std::max(all.x, view.x), std::max(all.y, view.y)}, text, textStyle);
	Painter::PopClip();
}

bool DevDraw::Button(Rect rect, const std::string& text) {
	bool isTouched = rect.Contains(GetFinger());
	Style style;
	style.background = isTouched && Pointer::IsHeld() ? Color(0.3f, 0.5f, 0.8f, 0.9f) : Color(0.2f, 0.2f, 0.25f, 0.9f);
	Box(rect, text, style);
	return isTouched && Pointer::IsUp();
}
