#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/values/Color.h"

#include <string>
#include <string_view>

class Graphic;

// Colours from texts, and pictures from files.
// Textures and sprites belong to the caller. When there is none to give, the result is null and the log tells why.
namespace QuillBarrow::Utilities {
	// "#FF8000", "0xFF800080" or the digits alone. Raises an Error for anything else.
	Color HexToColor(std::string_view hex);
	Color SetAlpha(Color color, float value);
	void SetAlpha(Graphic* item, float value);

	// The picture of a PNG or JPEG file.
	Texture* FileToTexture2D(const std::string& filePath);
	// A sprite of the whole texture, with its pivot in the lower left corner.
	Sprite* Texture2DToSprite(Texture* tex);
}
