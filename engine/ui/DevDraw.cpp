#include "engine/ui/DevDraw.h"

#include "engine/drawing/Font.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/UICamera.h"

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

void DevDraw::Box(Rect rect, const std::string& text, const Style& style) {
	if (style.background.a > 0) {
		DrawRect(rect, style.background);
	}
	TextStyle textStyle;
	textStyle.size = style.size;
	textStyle.color = style.color;
	if (!style.isCentered) {
		textStyle.horizontal = HorizontalAlign::Left;
		textStyle.vertical = VerticalAlign::Top;
	}
	Fonts::Shape(text, textStyle, rect.Size(), 1).Draw({{1, 0}, {0, -1}, {rect.x, rect.y + rect.height}});
}

void DevDraw::Label(Rect rect, const std::string& text, Color color) {
	Style style;
	style.color = color;
	style.background.a = 0;
	style.isCentered = false;
	Box(rect, text, style);
}

bool DevDraw::Button(Rect rect, const std::string& text) {
	Vector2 finger = Pointer::GetPosition();
	bool isTouched = rect.Contains({finger.x, UICamera::GetScreenSize().y - finger.y});
	Style style;
	style.background = isTouched && Pointer::IsHeld() ? Color(0.3f, 0.5f, 0.8f, 0.9f) : Color(0.2f, 0.2f, 0.25f, 0.9f);
	Box(rect, text, style);
	return isTouched && Pointer::IsUp();
}
