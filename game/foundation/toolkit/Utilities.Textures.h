#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/ui/DevDraw.h"
#include "engine/values/Color.h"

#include <string>
#include <string_view>

namespace QuillBarrow {
	// How ResizeTexture finds the colour of a pixel.
	enum class ImageFilterMode : int { Nearest, Biliner, Average };
}

// Pictures made, cut, scaled and written while the game runs.
// Textures and sprites belong to the caller. When there is none to give, the result is null and the log tells why.
namespace QuillBarrow::Utilities {
	inline constexpr Color Orange = {1, 0.5725f, 0, 1};

	// A box for developers' texts, see DevDraw.
	DevDraw::Style CreateSimpleBackgroundBox(Color color);

	Texture* CreateTexture2DSolidColor(int width, int height, Color col);
	Texture* ResizeTexture(const Texture* pSource, ImageFilterMode pFilterMode, float pScale);
	// x and y are the block's lower left pixel.
	Texture* CropTexture2D(const Texture* tex, int x, int y, int w, int h);
	// With the flag, a block that is too large becomes as large as the texture allows.
	Texture* CropTexture2DCenter(const Texture* tex, int w, int h, bool getMinSizeIfWidthHeightOver);
	Texture* CropCenterSquare(const Texture* tex, int size, bool getMinSizeIfWidthHeightOver);

	// The picture that the bytes of a PNG or JPEG file hold.
	Texture* BytesToTexture2D(std::string_view data);
	Sprite* BytesToSprite(std::string_view data);
	void ToTexture2DFile(const Texture* data, const std::string& filepath, bool isJPG);
}
