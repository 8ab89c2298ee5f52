#pragma once

#include "engine/core/Ref.h"
#include "engine/drawing/FontFace.h"
#include "engine/drawing/Texture.h"
#include "engine/values/Rect.h"

#include <unordered_map>

// A glyph on its page. Places are pixels from the pen's point on the line, upwards.
struct PagedGlyph {
	Texture* page = nullptr; // none for a space
	Rect place;              // its lower left corner and size
	Rect uv;
};

// Glyphs of all fonts and sizes side by side on large textures, so that many texts are drawn in one go. Only for Fonts.
class GlyphPages {
public:
	~GlyphPages() { Clear(); }
	const PagedGlyph& Find(const FontFace& face, int faceNumber, unsigned glyph, const GlyphLook& look);
	size_t GetPageCount() const { return pages.size(); }
	void Clear();

private:
	struct Key {
		uint64_t glyph;
		uint64_t look;
		bool operator==(const Key&) const = default;
	};
	struct KeyHash {
		size_t operator()(const Key& key) const { return (key.glyph * 0x9E3779B97F4A7C15u) ^ (key.look * 0xC2B2AE3D27D4EB4Fu >> 7); }
	};

	void MakeRoom(int width, int height);
	PagedGlyph Put(const GlyphBitmap& bitmap);

	std::unordered_map<Key, PagedGlyph, KeyHash> glyphs;
	std::vector<Texture*> pages;
	// Glyphs lie in rows on the last page.
	int rowTop = 0;
	int rowHeight = 0;
	int rowWidth = 0;
};
