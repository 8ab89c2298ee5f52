#pragma once

#include "engine/drawing/RichText.h"

class FontFace;
class Sprite;
struct TextStyle;

// A text cut into lines. Measures are parts of the font size, so that one layout serves every size. Only for Fonts.
class TextLayout {
public:
	struct Letter {
		const FontFace* face; // none for a sprite
		int faceNumber;
		const TextRun* run;
		unsigned glyph;
		Sprite* sprite;
		char32_t character;   // the first one that it stands for
		bool canStartLine;    // not in the middle of a ligature or on an accent
		float advance;
		float x;
		float y;
	};
	struct Line {
		size_t from;
		size_t to;
		float width;
		float height; // 1, or more with larger letters in it
	};

	// The faces of a family, the first one that has a letter is used. The layout refers to them.
	using Faces = std::vector<std::pair<int, const FontFace*>>;
	TextLayout(const std::string& text, const TextStyle& style, const Faces& faces, const ColorNames& names);

	TextLayout(const TextLayout&) = delete;
	TextLayout& operator=(const TextLayout&) = delete;

	// Cuts the lines anew. False when a word had to be cut.
	bool Wrap(float width);
	float GetWidth() const;
	float GetHeight() const;
	// How far the middle of the capitals of each line lies below the text's upper edge.
	float GetLineMiddle(size_t line) const;

	// How high capitals are in the first face, which sets the height of all lines.
	float GetCapitalHeight() const { return capitalHeight; }
	static constexpr float SPRITE_HEIGHT = 1.1f;

	const std::vector<Letter>& GetLetters() const { return letters; }
	const std::vector<Line>& GetLines() const { return lines; }

private:
	void AddRun(const TextRun& run, const Faces& faces);
	void AddLetters(const TextRun& run, std::u32string_view part, const std::pair<int, const FontFace*>& face);
	void AddSprite(const TextRun& run);
	void AddLine(size_t from, size_t to, bool isWrapped);

	std::vector<TextRun> runs;
	std::vector<Letter> letters;
	std::vector<Line> lines;
	float letterSpacing;
	float lineSpacing;
	float capitalHeight;
};
