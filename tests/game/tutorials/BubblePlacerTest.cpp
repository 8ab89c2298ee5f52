#include "game/tutorials/BubblePlacer.h"

#include "engine/device/Device.h"
#include "engine/values/Strings.h"
#include "game/tutorials/UIFocusHelper.h"
#include "tests/support/TestPopups.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {
	// A screen of 1920 x 1080 with things that a bubble of 600 x 160 may hide. On its left stands the bird.
	class BubblePlacerTest : public testing::Test {
	protected:
		static constexpr Rect PAPER = {-300, -80, 600, 160};
		static constexpr Rect BIRD = {-560, -130, 250, 290};

		void SetUp() override {
			Template::Make("Prefabs/UIFocusHelper");
			Canvas::FitAll();
			screen.Step();
		}

		// Where the bubble goes, and the names of the things below it.
		std::string Place(const Node* things, Vector2 wish) {
			screen.Step();
			const BubblePlacer::Place place = BubblePlacer().Find({PAPER, BIRD}, {wish});
			paper = {PAPER.x + place.position.x, PAPER.y + place.position.y, PAPER.width, PAPER.height};
			bird = {(place.isBirdRight ? -BIRD.Max().x : BIRD.x) + place.position.x, BIRD.y + place.position.y, BIRD.width, BIRD.height};
			std::vector<std::string> words = {place.position == wish ? "as wished" : "elsewhere"};
			if (place.isBirdRight) {
				words.push_back("bird right");
			}
			for (const Node* thing : things->GetChildren()) {
				if (thing->GetWorldRect().Overlaps(paper) || thing->GetWorldRect().Overlaps(bird)) {
					words.push_back(thing->name);
				}
			}
			return Strings::Join(words, ", ");
		}

		TestPopups screen;
		Rect paper;
		Rect bird;
	};
}

TEST_F(BubblePlacerTest, HidesTheLeast) {
	const struct {
		const char* things;
		Vector2 wish;
		const char* place;
	} cases[] = {
		{"", {0, 0}, "as wished"},
		{"	score size=160,60 +Text text=12/30", {0, 0}, "elsewhere"},
		{"	score size=160,60 +Text text=12/30", {0, 300}, "as wished"},
		{"	icon size=96,96 +Image sprite=ui/coin", {-420, 0}, "elsewhere"},
		// What doesn't matter: scenery, glows, and the empty part of a label.
		{"	panel size=900,700 +Image sprite=ui/panel\n	glow size=200,200 +Image sprite=ui/coin color=#FFFFFF30\n	label size=1800,60 +Text text=Hi align=left", {0, 0},
			"as wished, panel, glow, label"},
		// Left of the paper, the bird would cover it.
		{"	score at=-440,0 size=160,60 +Text text=12/30", {0, 0}, "as wished, bird right"},
		// Something must be hidden: rather a button than a text, and one button than two.
		{"	top at=0,340 size=1900,280 +Text text=MMMMMMMMMMM font=Display size=240 wraps=false\n	button size=1900,60 +Image sprite=ui/panel +Button\n"
		 "	bottom at=0,-340 size=1900,280 +Text text=MMMMMMMMMMM font=Display size=240 wraps=false", {0, 340}, "elsewhere, button"},
		// A small button may be hidden, but not what the player has.
		{"	shop size=80,150 +Image sprite=ui/panel +Button", {0, 0}, "as wished, shop"},
		{"	gems size=80,150 +Image sprite=ui/panel +Button\n		label anchor=full +Text text=\"1,204\"", {0, 0}, "elsewhere"},
	};
	for (const auto& one : cases) {
		Node* things = screen.Make(std::string("things\n") + one.things + "\n");
		EXPECT_EQ(Place(things, one.wish), one.place) << one.things;
		things->Destroy();
	}
}

TEST_F(BubblePlacerTest, KeepsOffWhatIsLitBeforeAllElse) {
	Node* things = screen.Make("things\n	text size=1900,200 +Text text=MMMMMMMMMMM font=Display size=160 wraps=false\n");
	UIFocusHelper::SetFocusOne({.center = {0, 300, 0}, .size = {500, 180}, .handIndex = UIFocusHandAnim::CLICK});
	UIFocusHelper::AddOneFocus({.type = UIFocusType::Circle2, .center = {0, -320, 0}, .size = {500, 180}});
	EXPECT_EQ(Place(things, {0, 300}), "elsewhere, text");
	for (const Rect& lit : UIFocusHelper::GetLit()) {
		EXPECT_FALSE(lit.Overlaps(paper)) << lit.x << " " << lit.y;
	}
}

// Only what the foremost popup shows can be used now. One that shows nothing leaves the scene in sight.
TEST_F(BubblePlacerTest, LooksAtThePopupInFront) {
	Node* things = screen.Make("things\n	score size=160,60 +Text text=12/30\n");
	screen.Add("Empty anchor=full +Canvas overrideSorting=true sortingLayer=UIManager +Raycaster +UIPopWindows btnOutSide=@btnOutSide btnClose=@btnClose\n"
			   "	btnOutSide anchor=full +Image +Button\n	btnClose active=false +Image +Button\n");
	screen.Add("Full anchor=full +Canvas overrideSorting=true sortingLayer=UIManager +Raycaster +UIPopWindows btnOutSide=@btnOutSide btnClose=@btnClose\n"
			   "	btnOutSide anchor=full +Image +Button\n	btnClose active=false +Image +Button\n	goal at=0,300 size=160,60 +Text text=12/30\n");
	PopupManager::OpenPopupWindows("Empty");
	screen.Wait(1);
	EXPECT_EQ(Place(things, {0, 0}), "elsewhere");
	PopupManager::OpenPopupWindows("Full");
	screen.Wait(1);
	EXPECT_EQ(Place(things, {0, 0}), "as wished, score");
	EXPECT_EQ(Place(things, {0, 300}), "elsewhere");
}

TEST_F(BubblePlacerTest, StaysWhereNoCornerOrCameraCoversIt) {
	const Rect safe = {120, 40, 1600, 1000}; // from the lower left corner
	Device::SetScreen({1920, 1080}, safe);
	for (Vector2 wish : {Vector2(-900, 500), {900, 500}, {900, -500}, {-900, -500}}) {
		Place(screen.canvas, wish);
		for (const Rect& part : {paper, bird}) {
			Rect onScreen = {part.x + 960, part.y + 540, part.width, part.height};
			EXPECT_EQ(onScreen.Cut(safe), onScreen) << wish.x << " " << wish.y;
		}
	}
	Device::SetScreen({1920, 1080});
}
