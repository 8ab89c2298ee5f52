#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct FT_FaceRec_;
struct FT_LibraryRec_;
struct hb_font_t;

// One glyph of a shaped text. Measures are parts of the font size; x and y move it from its place on the line.
struct ShapedGlyph {
	unsigned glyph;
	int letter; // the first one that it stands for
	float advance;
	float x;
	float y;
};

// How a glyph is drawn, in pixels.
struct GlyphLook {
	float size = 0;
	float shift = 0;   // to the right, less than a pixel
	float outline = 0; // 0: the letter itself; otherwise its whole shape, larger by this width
	bool isBold = false;
	bool isItalic = false;
};

// What a glyph covers, from 0 to 255, with its place from the pen's point on the line.
struct GlyphBitmap {
	int left = 0;
	int top = 0; // upwards
	int width = 0;
	int height = 0;
	std::vector<uint8_t> cover;
};

// One font file. Only Fonts and its glyph pages use it.
class FontFace {
public:
	// Raises an Error.
	FontFace(FT_LibraryRec_* library, const std::string& path);
	~FontFace();
	FontFace(const FontFace&) = delete;
	FontFace& operator=(const FontFace&) = delete;

	bool Has(char32_t letter) const;
	float GetCapitalHeight() const { return capitalHeight; }
	// Appends the glyphs of these letters, with kerning and, if they may join, ligatures.
	void Shape(std::u32string_view letters, std::vector<ShapedGlyph>& glyphs, bool joins = true) const;
	GlyphBitmap Draw(unsigned glyph, const GlyphLook& look) const;
	// By how much <b> widens a letter.
	static constexpr float BOLDNESS = 0.04f;

private:
	GlyphBitmap DrawOutlined(const GlyphLook& look) const;

	std::string file;
	FT_LibraryRec_* library;
	FT_FaceRec_* face = nullptr;
	hb_font_t* shaper = nullptr;
	float unitsPerEm = 1;
	float capitalHeight = 0.72f;
};
