#include "engine/core/Time.h"
#include "engine/drawing/Painter.h"
#include "engine/storage/Files.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

#include <SDL.h>

#include <memory>

namespace {
	enum class Kind { Card, Software, Window };

	// With a graphics card's interface, and with SDL's own renderer, which a computer without one falls back to.
	class PainterTest : public testing::TestWithParam<Kind> {
	protected:
		void SetUp() override {
			if (GetParam() == Kind::Software) {
				setenv("SDL_VIDEO_EGL_DRIVER", "/none", 1);
				setenv("SDL_VIDEO_GL_DRIVER", "/none", 1);
			} else if (GetParam() == Kind::Window) {
				SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "dummy", SDL_HINT_OVERRIDE);
			}
			ASSERT_TRUE(Painter::Open({64, 48, GetParam() != Kind::Window, "test"}));
		}
		void TearDown() override {
			Painter::Close();
			SDL_ResetHint(SDL_HINT_VIDEODRIVER);
			unsetenv("SDL_VIDEO_EGL_DRIVER");
			unsetenv("SDL_VIDEO_GL_DRIVER");
		}
		// A rectangle in pixels from the upper left corner, with the part of the texture between these.
		void Draw(Texture* texture, Rect place, Color32 color, Blend blend = Blend::Normal, Vector2 from = {0, 0}, Vector2 to = {1, 1}) {
			float right = place.x + place.width;
			float bottom = place.y + place.height;
			const Vertex corners[] = {{{place.x, place.y}, color, from}, {{right, place.y}, color, {to.x, from.y}},
				{{right, bottom}, color, to}, {{place.x, bottom}, color, {from.x, to.y}}};
			const int indices[] = {0, 1, 2, 0, 2, 3};
			Painter::Draw(texture, corners, indices, blend);
		}
		void ExpectNear(const Pixels& picture, int x, int y, Color32 wanted) {
			Color32 found = picture.At(x, picture.height - 1 - y);
			EXPECT_NEAR(found.r, wanted.r, 3) << x << ", " << y;
			EXPECT_NEAR(found.g, wanted.g, 3) << x << ", " << y;
			EXPECT_NEAR(found.b, wanted.b, 3) << x << ", " << y;
		}

		TestFolder folder;
		LogLines log;
	};
}

// Two pages that don't fit together: the one that is painted first may not push the other one out of the frame.
TEST_P(PainterTest, PaintsPagesThatHaveRested) {
	if (GetParam() != Kind::Card) {
		return;
	}
	constexpr int SIDE = 4096;
	Files::Write(folder / "page.png", std::unique_ptr<Texture>(Texture::Make({SIDE, SIDE, std::vector<Color32>(SIDE * SIDE, {200, 0, 0, 255})}, "page"))->EncodePng());
	std::unique_ptr<Texture> first(Texture::LoadLater(folder / "page.png"));
	std::unique_ptr<Texture> second(Texture::LoadLater(folder / "page.png"));
	ASSERT_TRUE(first && second);
	while (!second->Prepare()) {
		SDL_Delay(1);
	}
	Time::real += 60;
	Painter::Begin(Color32{0, 0, 0, 255});
	Draw(first.get(), {0, 0, 20, 20}, {255, 255, 255, 255});
	Draw(second.get(), {30, 0, 20, 20}, {255, 255, 255, 255});
	Painter::End();

	ASSERT_TRUE(Painter::Save(folder / "frame.png"));
	const Pixels seen = std::unique_ptr<Texture>(Texture::Load(folder / "frame.png"))->GetPixels();
	ExpectNear(seen, 10, 10, {200, 0, 0, 255});
	ExpectNear(seen, 40, 10, {200, 0, 0, 255});
}

// A phone may take all pictures away while the game is in the background. Then none waits for another one to be read.
TEST_P(PainterTest, ReadsLostPagesSideBySide) {
	constexpr int SIDE = 2048;
	Files::Write(folder / "page.png", std::unique_ptr<Texture>(Texture::MakeEmpty(SIDE, SIDE, "page"))->EncodePng());
	std::unique_ptr<Texture> page(Texture::LoadLater(folder / "page.png"));
	Painter::Begin(Color32{0, 0, 0, 255});
	Draw(page.get(), {0, 0, 20, 20}, {255, 255, 255, 255});
	Painter::End();
	ASSERT_TRUE(Painter::Save(folder / "frame.png"));

	SDL_Event lost{.type = SDL_RENDER_DEVICE_RESET};
	SDL_PushEvent(&lost);
	Painter::Begin(Color32{0, 0, 0, 255});
	EXPECT_FALSE(page->Prepare()) << "it is read on another thread";
}

// Such as the map's next page, whose house reaches over the edge: its pictures needn't be read yet.
TEST_P(PainterTest, LeavesOutWhatIsClippedAway) {
	Painter::Begin(Color32{0, 0, 0, 255});
	for (Rect beside : {Rect{64, 0, 64, 48}, {-64, 0, 64, 48}, {0, 48, 64, 48}}) {
		Painter::PushClip(beside);
		Draw(nullptr, {-70, -50, 200, 150}, {200, 0, 0, 255});
		Painter::PopClip();
	}
	EXPECT_EQ(Painter::GetDrawCalls(), 0);
}

TEST_P(PainterTest, PaintsInOrder) {
	Pixels pixels{2, 2, {{0, 0, 255, 255}, {255, 255, 255, 255}, {255, 0, 0, 255}, {0, 255, 0, 255}}}; // from below
	std::unique_ptr<Texture> four(Texture::Make(pixels, "four"));

	Painter::Begin(Color32{100, 100, 100, 255});
	Draw(four.get(), {0, 0, 20, 20}, {255, 255, 255, 255});
	Draw(nullptr, {20, 0, 10, 10}, {128, 0, 0, 128}); // half-transparent red, multiplied by its alpha
	Draw(nullptr, {30, 0, 10, 10}, {50, 0, 0, 50}, Blend::Add);
	Painter::PushClip({40, 0, 10, 10});
	Painter::PushClip({45, 5, 50, 50});
	Draw(nullptr, {0, 0, 64, 48}, {0, 255, 0, 255});
	Painter::PopClip();
	Painter::PopClip();
	Draw(nullptr, {0, 30, 10, 10}, {0, 0, 0, 255});
	Draw(nullptr, {5, 30, 10, 10}, {255, 255, 255, 255}); // over the one before
	Painter::End();

	ASSERT_TRUE(Painter::Save(folder / "frame.png"));
	std::unique_ptr<Texture> frame(Texture::Load(folder / "frame.png"));
	ASSERT_TRUE(frame);
	Pixels seen = frame->GetPixels();
	ASSERT_EQ(seen.width, 64);
	ASSERT_EQ(seen.height, 48);
	ExpectNear(seen, 2, 2, {255, 0, 0, 255});
	ExpectNear(seen, 17, 2, {0, 255, 0, 255});
	ExpectNear(seen, 2, 17, {0, 0, 255, 255});
	ExpectNear(seen, 17, 17, {255, 255, 255, 255});
	ExpectNear(seen, 25, 5, {178, 50, 50, 255});
	ExpectNear(seen, 42, 2, {100, 100, 100, 255});
	ExpectNear(seen, 47, 7, {0, 255, 0, 255});
	ExpectNear(seen, 52, 12, {100, 100, 100, 255});
	ExpectNear(seen, 2, 35, {0, 0, 0, 255});
	ExpectNear(seen, 7, 35, {255, 255, 255, 255});
	Color32 added = seen.At(35, 42);
	EXPECT_GT(added.r, added.g); // brighter in red; how much depends on what the renderer can
	EXPECT_EQ(log.Text(), "");
}

TEST_P(PainterTest, SavesFinerPicturesThanTheScreenShows) {
	Pixels pixels{2, 1, {{255, 0, 0, 255}, {0, 0, 255, 255}}};
	std::unique_ptr<Texture> two(Texture::Make(pixels, "two"));
	Painter::Begin(Color32{100, 100, 100, 255});
	Draw(two.get(), {0, 0, 64, 24}, {255, 255, 255, 255});
	Painter::PushClip({0, 24, 32, 12});
	Draw(nullptr, {0, 0, 64, 48}, {0, 255, 0, 255});
	Painter::PopClip();
	Painter::End();
	// The finer one leaves no trace in the next.
	for (int scale : {2, 1}) {
		ASSERT_TRUE(Painter::Save(folder / "frame.png", scale));
		std::unique_ptr<Texture> frame(Texture::Load(folder / "frame.png"));
		Pixels seen = frame->GetPixels();
		ASSERT_EQ(seen.width, 64 * scale);
		ASSERT_EQ(seen.height, 48 * scale);
		ExpectNear(seen, 2 * scale, 22 * scale, {255, 0, 0, 255});
		ExpectNear(seen, 62 * scale, 2 * scale, {0, 0, 255, 255});
		ExpectNear(seen, 31 * scale, 35 * scale, {0, 255, 0, 255});
		ExpectNear(seen, 33 * scale, 35 * scale, {100, 100, 100, 255});
		ExpectNear(seen, 31 * scale, 37 * scale, {100, 100, 100, 255});
	}
}

// Pictures that fill the screen and more, turned and drawn small, up to their very edges.
TEST_P(PainterTest, StaysInsideItsPictures) {
	Pixels pixels{300, 1, std::vector<Color32>(300, {255, 0, 0, 255})};
	std::unique_ptr<Texture> line(Texture::Make(pixels, "line"));
	for (int round = 0; round < 200; round++) {
		Painter::Begin(Color32{0, 0, 0, 255});
		float angle = round * 0.1f;
		Vector2 along = Vector2(std::cos(angle), std::sin(angle)) * (10.f + round * 7);
		Vector2 across = Vector2(-along.y, along.x) * 0.3f;
		Vector2 middle(32, 24);
		Color32 white{255, 255, 255, 255};
		const Vertex corners[] = {{middle - along - across, white, {0, 0}}, {middle + along - across, white, {1, 0}},
			{middle + along + across, white, {1, 1}}, {middle - along + across, white, {0, 1}}};
		const int indices[] = {0, 1, 2, 0, 2, 3};
		Painter::Draw(line.get(), corners, indices);
		Painter::End();
	}
	ASSERT_TRUE(Painter::Save(folder / "frame.png"));
	std::unique_ptr<Texture> frame(Texture::Load(folder / "frame.png"));
	ExpectNear(frame->GetPixels(), 32, 24, {255, 0, 0, 255});
}

INSTANTIATE_TEST_SUITE_P(Renderers, PainterTest, testing::Values(Kind::Card, Kind::Software, Kind::Window), [](const auto& info) {
	return info.param == Kind::Card ? "Card" : info.param == Kind::Software ? "Software" : "Window";
});
