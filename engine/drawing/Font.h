#pragma once

#include "engine/core/Ref.h"
#include "engine/drawing/Painter.h"
#include "engine/values/Affine.h"

#include <string>
#include <vector>

enum class HorizontalAlign { Left, Center, Right };
enum class VerticalAlign { Top, Middle, Bottom };

// How a text is set.
struct TextStyle {
	std::string font = "Text"; // "Text" or "Display": families named in content/fonts/fonts.json
	float size = 40;
	float lineSpacing = 1;
	float letterSpacing = 0;   // fraction of the size
	float outline = 0;         // width in units; 0 = none. It reaches a little further down, which gives the letters weight.
	Color color;
	Color outlineColor;
	Vector2 shadow;            // how far it lies from the letters, in units; 0, 0 = none
	Color shadowColor;
	HorizontalAlign horizontal = HorizontalAlign::Center;
	VerticalAlign vertical = VerticalAlign::Middle;
	bool wraps = true;
	bool isRich = true;        // understands <b>, <i>, <color=#RRGGBB>, <outline=#RRGGBB>, <size=N>, <sprite=ui/coin>
	// Best fit: the largest size between these that fits the box; 0 = off. When even the smallest doesn't fit, a text that isn't rich
	// is cut.
	float bestFitMin = 0;
	float bestFitMax = 0;
};

// A text ready to draw: triangles in units around its box, y upwards, for each page of glyphs.
struct TextShape {
	struct Piece {
		Ref<Texture> texture;
		std::vector<Vertex> vertices; // positions in units from the box's lower left corner
		std::vector<int> indices;
	};
	std::vector<Piece> pieces;
	Vector2 size;    // what the text takes
	float fontSize = 0; // the size used, after best fit
	int lineCount = 0;
	unsigned generation = 0; // of the glyph pages it refers to; shape it again when Fonts::GetGeneration() differs
	float scale = 1; // the scale for which it was shaped

	// toScreen leads from the box's lower left corner in units to pixels of the screen. The tint multiplies all colours.
	// Letters are put on whole pixels when they stand upright at the scale they were shaped for: use this rather than
	// handing the pieces to the painter.
	void Draw(const Affine& toScreen, Color tint = {}) const;
};

// Shapes texts with the fonts of content/fonts and keeps their glyphs on shared pages.
class Fonts {
public:
	// scale: pixels for each unit on the screen, so that letters are drawn sharp. Leave out passing ones, such as a popup
	// that grows while it opens: letters are drawn anew for each scale.
	static TextShape Shape(const std::string& text, const TextStyle& style, Vector2 box, float scale);
	// What the text would take in a box of that width; 0 = unlimited.
	static Vector2 Measure(const std::string& text, const TextStyle& style, float width = 0);
	static unsigned GetGeneration();
	// Between two frames: starts the glyph pages anew when they hold too much. The painter calls it.
	static void Tidy();
	static void Close();
};
