#include "game/foundation/toolkit/Utilities.Textures.h"

#include "engine/storage/Files.h"
#include "game/foundation/Utilities.Pictures.h"

#include <algorithm>
#include <cmath>

namespace QuillBarrow {
	namespace {
		// Raises an Error for a picture without any pixel.
		Pixels MakePixels(int width, int height) {
			if (width < 1 || height < 1) {
				throw Error("A texture can't be " + std::to_string(width) + " x " + std::to_string(height));
			}
			return {width, height, std::vector<Color32>(size_t(width) * height)};
		}

		// The nearest whole number; from the middle between two, the even one.
		int Round(float number) {
			return int(std::nearbyint(number));
		}

		// The pixel at that place. Scaling up can lead beyond the last one, which then counts.
		Color At(const Pixels& pixels, int x, int y) {
			return pixels.At(std::min(x, pixels.width - 1), std::min(y, pixels.height - 1));
		}

		Color Blend(const Pixels& pixels, float x, float y) {
			int left = int(std::floor(x));
			int right = int(std::ceil(x));
			int bottom = int(std::floor(y));
			int top = int(std::ceil(y));
			Color below = Lerp(At(pixels, left, bottom), At(pixels, right, bottom), x - left);
			Color above = Lerp(At(pixels, left, top), At(pixels, right, top), x - left);
			return Lerp(below, above, y - bottom);
		}

		// The mean of all pixels that are no further away than the reach.
		Color Mean(const Pixels& pixels, float x, float y, Vector2 reach) {
			int left = std::max(int(std::floor(x - reach.x)), 0);
			int right = std::min(int(std::ceil(x + reach.x)), pixels.width);
			int bottom = std::max(int(std::floor(y - reach.y)), 0);
			int top = std::min(int(std::ceil(y + reach.y)), pixels.height);
			Color sum = {0, 0, 0, 0};
			for (int row = bottom; row < top; row++) {
				for (int column = left; column < right; column++) {
					sum = sum + Color(pixels.At(column, row));
				}
			}
			return sum * (1.f / float((right - left) * (top - bottom)));
		}

		// The middle of the texture, of a size that fits into it.
		Texture* CropCenter(const Texture* tex, int w, int h) {
			return Utilities::CropTexture2D(tex, tex->GetWidth() / 2 - w / 2, tex->GetHeight() / 2 - h / 2, w, h);
		}
	}

	DevDraw::Style Utilities::CreateSimpleBackgroundBox(Color color) {
		DevDraw::Style style;
		style.background = color;
		return style;
	}

	Texture* Utilities::CreateTexture2DSolidColor(int width, int height, Color col) {
		Pixels pixels = MakePixels(width, height);
		std::fill(pixels.colors.begin(), pixels.colors.end(), Color32(col));
		return Texture::Make(pixels, "solid colour");
	}

	Texture* Utilities::ResizeTexture(const Texture* pSource, ImageFilterMode pFilterMode, float pScale) {
		Pixels source = pSource->GetPixels();
		Pixels target = MakePixels(Round(source.width * pScale), Round(source.height * pScale));
		Vector2 step = {float(source.width) / target.width, float(source.height) / target.height};
		for (int y = 0; y < target.height; y++) {
			for (int x = 0; x < target.width; x++) {
				float sourceX = x * step.x;
				float sourceY = y * step.y;
				switch (pFilterMode) {
					case ImageFilterMode::Nearest: target.At(x, y) = At(source, Round(sourceX), Round(sourceY)); break;
					case ImageFilterMode::Biliner: target.At(x, y) = Blend(source, sourceX, sourceY); break;
					case ImageFilterMode::Average: target.At(x, y) = Mean(source, sourceX, sourceY, step * 0.5f); break;
				}
			}
		}
		return Texture::Make(target, pSource->name);
	}

	Texture* Utilities::CropTexture2D(const Texture* tex, int x, int y, int w, int h) {
		if (!tex || w < 1 || h < 1 || x < 0 || y < 0 || w > tex->GetWidth() - x || h > tex->GetHeight() - y) {
			::Log::Error("(CropTexture2D) Params are not valid!");
			return nullptr;
		}
		Pixels source = tex->GetPixels();
		Pixels block = MakePixels(w, h);
		for (int row = 0; row < h; row++) {
			std::copy_n(&source.At(x, y + row), w, &block.At(0, row));
		}
		return Texture::Make(block, tex->name);
	}

	Texture* Utilities::CropTexture2DCenter(const Texture* tex, int w, int h, bool getMinSizeIfWidthHeightOver) {
		if (!tex) {
			return nullptr;
		}
		if ((w > tex->GetWidth() || h > tex->GetHeight()) && !getMinSizeIfWidthHeightOver) {
			::Log::Error("(CropTexture2DCenter) Params are not valid!");
			return nullptr;
		}
		return CropCenter(tex, std::min(w, tex->GetWidth()), std::min(h, tex->GetHeight()));
	}

	Texture* Utilities::CropCenterSquare(const Texture* tex, int size, bool getMinSizeIfWidthHeightOver) {
		if (!tex) {
			return nullptr;
		}
		int most = std::min(tex->GetWidth(), tex->GetHeight());
		if (size > most && !getMinSizeIfWidthHeightOver) {
			::Log::Error("(CropCenterSquare) Params are not valid!");
			return nullptr;
		}
		return CropCenter(tex, std::min(size, most), std::min(size, most));
	}

	Texture* Utilities::BytesToTexture2D(std::string_view data) {
		return data.empty() ? nullptr : Texture::Decode(data, "picture");
	}

	Sprite* Utilities::BytesToSprite(std::string_view data) {
		Texture* texture = BytesToTexture2D(data);
		return texture ? Texture2DToSprite(texture) : nullptr;
	}

	void Utilities::ToTexture2DFile(const Texture* data, const std::string& filepath, bool isJPG) {
		Files::Write(filepath, isJPG ? data->EncodeJpeg() : data->EncodePng());
	}
}
