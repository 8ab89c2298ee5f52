#include "engine/drawing/FontFace.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include <hb-ot.h>
#include <hb.h>

#include <algorithm>
#include <cmath>

namespace {
	constexpr float SLANT = 0.2f;
	// Outlines are drawn a second time lower down by this part of their width, so that letters stand as firmly as the
	// buttons under them.
	constexpr float OUTLINE_DROP = 0.55f;

	int ToFixed(float pixels) {
		return std::lround(pixels * 64);
	}

	// The shape as pixels. FreeType covers pixels only where it draws, so the rest must be 0 before.
	GlyphBitmap Fill(FT_Library library, FT_Outline& outline) {
		FT_BBox box;
		FT_Outline_Get_CBox(&outline, &box);
		GlyphBitmap bitmap;
		bitmap.left = int(std::floor(box.xMin / 64.));
		bitmap.top = int(std::ceil(box.yMax / 64.));
		bitmap.width = int(std::ceil(box.xMax / 64.)) - bitmap.left;
		bitmap.height = bitmap.top - int(std::floor(box.yMin / 64.));
		if (outline.n_points == 0 || bitmap.width <= 0 || bitmap.height <= 0) {
			return {};
		}
		bitmap.cover.resize(size_t(bitmap.width) * bitmap.height);
		FT_Bitmap target{};
		target.rows = bitmap.height;
		target.width = target.pitch = bitmap.width;
		target.buffer = bitmap.cover.data();
		target.num_grays = 256;
		target.pixel_mode = FT_PIXEL_MODE_GRAY;
		FT_Outline_Translate(&outline, -bitmap.left * 64, (bitmap.height - bitmap.top) * 64);
		FT_Outline_Get_Bitmap(library, &outline, &target);
		return bitmap;
	}

	// Lays the upper one over the lower one, which has the same width and reaches further down.
	GlyphBitmap Unite(const GlyphBitmap& upper, const GlyphBitmap& lower) {
		GlyphBitmap whole = upper;
		whole.height = std::max(upper.height, upper.top - lower.top + lower.height);
		whole.cover.resize(size_t(whole.width) * whole.height);
		size_t start = size_t(upper.top - lower.top) * whole.width;
		for (size_t index = 0; index < lower.cover.size(); index++) {
			whole.cover[start + index] = std::max(whole.cover[start + index], lower.cover[index]);
		}
		return whole;
	}
}

FontFace::FontFace(FT_Library library, const std::string& path) : file(Files::ReadBytes(path)), library(library) {
	if (FT_New_Memory_Face(library, reinterpret_cast<const FT_Byte*>(file.data()), file.size(), 0, &face) != 0) {
		throw Error(path + " is no font");
	}
	if (!FT_IS_SCALABLE(face)) {
		FT_Done_Face(face);
		throw Error(path + " has no outlines");
	}
	hb_blob_t* blob = hb_blob_create(file.data(), file.size(), HB_MEMORY_MODE_READONLY, nullptr, nullptr);
	hb_face_t* source = hb_face_create(blob, 0);
	shaper = hb_font_create(source);
	unitsPerEm = hb_face_get_upem(source);
	hb_position_t height = 0;
	if (hb_ot_metrics_get_position(shaper, HB_OT_METRICS_TAG_CAP_HEIGHT, &height) && height > 0) {
		capitalHeight = height / unitsPerEm;
	}
	hb_face_destroy(source);
	hb_blob_destroy(blob);
}

FontFace::~FontFace() {
	hb_font_destroy(shaper);
	FT_Done_Face(face);
}

bool FontFace::Has(char32_t letter) const {
	return FT_Get_Char_Index(face, letter) != 0;
}

void FontFace::Shape(std::u32string_view letters, std::vector<ShapedGlyph>& glyphs, bool joins) const {
	hb_buffer_t* buffer = hb_buffer_create();
	hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(letters.data()), letters.size(), 0, letters.size());
	hb_buffer_guess_segment_properties(buffer);
	const hb_feature_t apart[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END},
		{HB_TAG('c', 'l', 'i', 'g'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END}};
	hb_shape(shaper, buffer, apart, joins ? 0 : 2);
	unsigned count = 0;
	const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
	const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
	for (unsigned index = 0; index < count; index++) {
		const hb_glyph_position_t& place = places[index];
		glyphs.push_back({infos[index].codepoint, int(infos[index].cluster), place.x_advance / unitsPerEm, place.x_offset / unitsPerEm, place.y_offset / unitsPerEm});
	}
	hb_buffer_destroy(buffer);
}

GlyphBitmap FontFace::Draw(unsigned glyph, const GlyphLook& look) const {
	FT_Set_Char_Size(face, 0, ToFixed(look.size), 72, 72);
	if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0 || face->glyph->format != FT_GLYPH_FORMAT_OUTLINE) {
		return {};
	}
	FT_Outline& outline = face->glyph->outline;
	if (look.isBold) {
		int strength = ToFixed(look.size * BOLDNESS);
		FT_Outline_Embolden(&outline, strength);
		FT_Outline_Translate(&outline, 0, -strength / 2);
	}
	if (look.isItalic) {
		FT_Matrix slant{0x10000, int(SLANT * 0x10000), 0, 0x10000};
		FT_Outline_Transform(&outline, &slant);
	}
	FT_Outline_Translate(&outline, ToFixed(look.shift), 0);
	return look.outline > 0 ? DrawOutlined(look) : Fill(library, outline);
}

GlyphBitmap FontFace::DrawOutlined(const GlyphLook& look) const {
	FT_Stroker stroker;
	FT_Glyph shape;
	if (FT_Stroker_New(library, &stroker) != 0) {
		return {};
	}
	FT_Stroker_Set(stroker, ToFixed(look.outline), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
	GlyphBitmap bitmap;
	if (FT_Get_Glyph(face->glyph, &shape) == 0) {
		if (FT_Glyph_StrokeBorder(&shape, stroker, false, true) == 0) {
			FT_Outline& outline = reinterpret_cast<FT_OutlineGlyph>(shape)->outline;
			GlyphBitmap upper = Fill(library, outline);
			FT_Outline_Translate(&outline, upper.left * 64, (upper.top - upper.height) * 64 - ToFixed(look.outline * OUTLINE_DROP));
			bitmap = Unite(upper, Fill(library, outline));
		}
		FT_Done_Glyph(shape);
	}
	FT_Stroker_Done(stroker);
	return bitmap;
}
