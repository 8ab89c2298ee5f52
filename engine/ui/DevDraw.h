#pragma once

#include "engine/core/Action.h"
#include "engine/values/Color.h"
#include "engine/values/Rect.h"

#include <string>

// Plain boxes and texts over everything, for developers' aids. Listeners of onDraw ask for them anew in each frame:
//
//	DevDraw::onDraw.Add([] { DevDraw::Box({0, 70, 400, 130}, "60 FPS"); });
//
// Rectangles are pixels of the screen from its upper left corner, y downwards.
class DevDraw {
public:
	struct Style {
		float size = 14; // pixels
		Color color;
		Color background = {0, 0, 0, 0.6f};
		bool isCentered = true; // otherwise from the upper left corner
	};
	static Listeners<> onDraw;

	static void Box(Rect rect, const std::string& text, const Style& style);
	static void Box(Rect rect, const std::string& text) { Box(rect, text, Style()); }
	// A text that may be larger than its rectangle, with scroll bars where it is. `bars` holds the width of the upright bar and
	// the height of the other one. `place` is the pixel of the text that lies in the upper left corner; dragging changes it.
	static void Scroll(Rect rect, const std::string& text, const Style& style, Vector2 bars, Vector2& place);
	// True in the frame in which it was tapped.
	static bool Button(Rect rect, const std::string& text);

private:
	friend class UIRenderer;
	static void Draw();
};
