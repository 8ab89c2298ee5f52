#include "engine/drawing/Texture.h"
#include "engine/storage/Files.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

#include <memory>

static Pixels Colourful() {
	Pixels pixels{5, 3, {}};
	for (int i = 0; i < 15; i++) {
		pixels.colors.push_back({uint8_t(i * 17), uint8_t(255 - i * 17), uint8_t(i * 5), 255});
	}
	pixels.At(4, 2) = {0, 0, 0, 0};
	return pixels;
}

TEST(TextureTest, KeepsItsPixelsInFiles) {
	TestFolder folder;
	LogLines log;
	Pixels pixels = Colourful();
	std::unique_ptr<Texture> made(Texture::Make(pixels, "made"));
	Files::Write(folder / "a.png", made->EncodePng());
	Files::Write(folder / "named_wrongly.png", made->EncodeJpeg(100));
	std::unique_ptr<Texture> png(Texture::Load(folder / "a.png"));
	std::unique_ptr<Texture> later(Texture::LoadLater(folder / "a.png"));
	std::unique_ptr<Texture> jpeg(Texture::Load(folder / "named_wrongly.png"));
	ASSERT_TRUE(png && later && jpeg);
	EXPECT_EQ(png->GetPixels().colors, pixels.colors);
	EXPECT_EQ(later->GetPixels().colors, pixels.colors);
	EXPECT_EQ(jpeg->GetWidth(), 5);
	EXPECT_NEAR(jpeg->GetPixels().At(4, 2).r, 255, 40); // white where it was transparent
	EXPECT_EQ(log.Text(), "");
}

// Cameras write pictures of rare kinds, and some programs a few bytes behind the end. All that can be seen is shown.
TEST(TextureTest, RefusesOnlyAJpegThatIsCutShort) {
	Pixels pixels{32, 16, {}};
	for (int i = 0; i < 32 * 16; i++) {
		pixels.colors.push_back({uint8_t(i * 37), uint8_t(i * 91), uint8_t(i * 53), 255});
	}
	const std::string file = std::unique_ptr<Texture>(Texture::Make(pixels, "made"))->EncodeJpeg();
	std::string rare = file;
	rare[file.find("\xff\xc0") + 11] = 0x42; // a colour for each 4 x 2 pixels, not 2 x 2
	const struct { std::string file; bool isShown; } cases[] = {
		{file + "more", true}, {rare, true}, {file.substr(0, file.size() - 2), false}, {file.substr(0, file.size() - 50), false}};
	for (const auto& each : cases) {
		LogLines log;
		std::unique_ptr<Texture> texture(Texture::Decode(each.file, "camera.jpg"));
		EXPECT_EQ(texture != nullptr, each.isShown) << &each - cases << " " << log.Text();
	}
}

// A file may be right at its beginning and damaged further on. Then it is drawn as nothing.
TEST(TextureTest, DamageFoundLaterIsToldOnce) {
	TestFolder folder;
	LogLines log;
	std::string file = std::unique_ptr<Texture>(Texture::Make(Colourful(), "made"))->EncodePng();
	Files::Write(folder / "a.png", file.substr(0, file.size() - 20));
	std::unique_ptr<Texture> texture(Texture::LoadLater(folder / "a.png"));
	ASSERT_TRUE(texture);
	EXPECT_EQ(texture->GetWidth(), 5);
	for (int i = 0; i < 2; i++) {
		EXPECT_EQ(texture->GetPixels().colors, std::vector<Color32>(15, {0, 0, 0, 0}));
	}
	EXPECT_EQ(log.Count(), 1u);
	EXPECT_EQ(log.Count("a.png"), 1u);
}
