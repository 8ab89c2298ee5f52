#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "game/foundation/Utilities.Pictures.h"
#include "game/foundation/toolkit/Utilities.Textures.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

#include <memory>

namespace Utilities = QuillBarrow::Utilities;
using QuillBarrow::ImageFilterMode;

namespace {
	using Owned = std::unique_ptr<Texture>;

	// Every pixel's red tells its column and its green its row.
	Owned MakeMap(int width, int height, int step = 1) {
		Pixels pixels{width, height, std::vector<Color32>(size_t(width) * height)};
		for (int i = 0; i < width * height; i++) {
			pixels.colors[i] = {uint8_t(i % width * step), uint8_t(i / width * step), 0, 255};
		}
		return Owned(Texture::Make(pixels, "map"));
	}

	std::string PixelsOf(const Texture* texture) {
		if (!texture) {
			return "none";
		}
		Pixels pixels = texture->GetPixels();
		std::string text = std::to_string(pixels.width) + "x" + std::to_string(pixels.height) + ":";
		for (Color32 color : pixels.colors) {
			text += " " + std::to_string(color.r) + "," + std::to_string(color.g);
		}
		return text;
	}
}

TEST(UtilitiesPictures, HexToColor) {
	struct Case {
		const char* hex;
		Color32 color;
	};
	for (const Case& row : {
			Case{"#FF8000", {255, 128, 0, 255}}, Case{"0xff800080", {255, 128, 0, 128}}, Case{"FF80001", {255, 128, 0, 255}}}) {
		EXPECT_EQ(Color32(Utilities::HexToColor(row.hex)), row.color) << row.hex;
	}
	for (const char* wrong : {"", "#FFF", "GG0000", "FF8000FG"}) {
		EXPECT_THROW(Utilities::HexToColor(wrong), Error) << wrong;
	}
	EXPECT_EQ(Utilities::SetAlpha(Color(), 1.7f).a, 1);
	EXPECT_EQ(Utilities::SetAlpha(Color(), -0.2f).a, 0);
}

TEST(UtilitiesPictures, Resize) {
	auto resize = [](int width, int height, ImageFilterMode mode, float scale) {
		Owned source = MakeMap(width, height, 10);
		return PixelsOf(Owned(Utilities::ResizeTexture(source.get(), mode, scale)).get());
	};
	EXPECT_EQ(resize(3, 3, ImageFilterMode::Nearest, 0.5f), "2x2: 0,0 20,0 0,20 20,20");
	EXPECT_EQ(resize(4, 4, ImageFilterMode::Average, 0.5f), "2x2: 0,0 15,0 0,15 15,15");
	EXPECT_EQ(resize(2, 2, ImageFilterMode::Biliner, 1.5f), "3x3: 0,0 7,0 10,0 0,7 7,7 10,7 0,10 7,10 10,10");
	EXPECT_THROW(resize(2, 2, ImageFilterMode::Nearest, 0.1f), Error);
}

TEST(UtilitiesPictures, Crop) {
	LogLines log;
	Owned map = MakeMap(10, 6);
	auto describe = [](Texture* texture) { return PixelsOf(Owned(texture).get()); };
	EXPECT_EQ(describe(Utilities::CropTexture2D(map.get(), 8, 4, 2, 2)), "2x2: 8,4 9,4 8,5 9,5");
	EXPECT_EQ(describe(Utilities::CropTexture2DCenter(map.get(), 2, 1, false)), "2x1: 4,3 5,3");
	EXPECT_TRUE(describe(Utilities::CropCenterSquare(map.get(), 8, true)).starts_with("6x6: 2,0 3,0"));
	EXPECT_EQ(log.Count(), 0u);

	EXPECT_EQ(Utilities::CropTexture2D(map.get(), 8, 4, 3, 2), nullptr);
	EXPECT_EQ(Utilities::CropTexture2D(map.get(), 8, 4, 2147483647, 2), nullptr);
	EXPECT_EQ(log.Count("(CropTexture2D) Params are not valid!"), 2u);
	EXPECT_EQ(Utilities::CropTexture2DCenter(map.get(), 2, 7, false), nullptr);
	EXPECT_EQ(log.Count("(CropTexture2DCenter) Params are not valid!"), 1u);
	EXPECT_EQ(Utilities::CropCenterSquare(map.get(), 7, false), nullptr);
	EXPECT_EQ(log.Count("(CropCenterSquare) Params are not valid!"), 1u);
}

TEST(UtilitiesPictures, Files) {
	TestFolder folder;
	Owned map = MakeMap(2, 1);
	Utilities::ToTexture2DFile(map.get(), folder / "map.png", false);
	EXPECT_EQ(PixelsOf(Owned(Utilities::FileToTexture2D(folder / "map.png")).get()), "2x1: 0,0 1,0");

	std::unique_ptr<Sprite> sprite(Utilities::BytesToSprite(Files::ReadBytes(folder / "map.png")));
	ASSERT_TRUE(sprite);
	Owned texture(sprite->texture.Get());
	EXPECT_EQ(sprite->pivot, Vector2(0, 0));
	EXPECT_EQ(sprite->size, Vector2(2, 1));

	LogLines log;
	EXPECT_EQ(Utilities::FileToTexture2D(folder / "none.png"), nullptr);
	EXPECT_EQ(log.Count("(FileToTexture2D) File not exist! " + (folder / "none.png")), 1u);
	EXPECT_EQ(Utilities::BytesToSprite("no picture"), nullptr);
	EXPECT_EQ(log.Count(), 2u);
}
