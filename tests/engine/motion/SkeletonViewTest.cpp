#include "engine/core/Loop.h"
#include "engine/core/Node.h"
#include "engine/core/Scenes.h"
#include "engine/core/Time.h"
#include "engine/motion/SkeletonView.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

namespace {
	class SkeletonViewTest : public testing::Test {
	protected:
		void SetUp() override {
			Files::SetContent(folder);
			Files::MakeFolder(folder / "resources/Skeletons");
			Files::Write(folder / "resources/Skeletons/grill.txt",
				"bone lid\nanimation cook 2\n\tlid turn 0: 0 linear, 2: 90\nanimation idle 1 loop\n");
		}
		void TearDown() override {
			Time::scale = 1;
			Scenes::Clear();
			Template::Clear();
			Files::SetContent("");
		}
		SkeletonView* Make(const std::string& fields) {
			Files::Write(folder / "resources/Part.txt", "part +SkeletonView " + fields + "\n");
			Template::Clear();
			return Template::Make("Part", parent)->Get<SkeletonView>();
		}
		float Turn(SkeletonView* view) { return view->GetSkeleton()->bones[0].rotation; }

		TestFolder folder;
		LogLines log;
		Node* parent = Node::Create("parent");
	};
}

TEST_F(SkeletonViewTest, AtSpeedZeroItShowsWhatIsSetAndFrozenItDoesNot) {
	SkeletonView* view = Make("data=grill");
	int completed = 0;
	view->GetState()->onComplete.Add([&](TrackEntry&) { completed++; });
	auto entry = view->GetState()->SetAnimation(0, "cook", false);
	view->SetTimeScale(0);
	Loop::Step(1);
	EXPECT_FLOAT_EQ(Turn(view), 0);
	entry->SetTime(1);
	Loop::Step(1);
	EXPECT_FLOAT_EQ(Turn(view), 45);
	EXPECT_EQ(completed, 0);
	entry->SetTime(entry->end);
	Loop::Step(1);
	Loop::Step(1);
	EXPECT_FLOAT_EQ(Turn(view), 90);
	EXPECT_EQ(completed, 1);

	view->SetFrozen(true);
	view->SetTimeScale(1);
	entry->SetTime(0.5f);
	Loop::Step(0.1);
	EXPECT_FLOAT_EQ(Turn(view), 90);
	view->SetFrozen(false);
	Loop::Step(0.1);
	EXPECT_NEAR(Turn(view), 0.6f * 45, 1e-3f); // goes on where it was
}

TEST_F(SkeletonViewTest, IsThereBeforeItsNodeWasActiveAndWaitsWhileHidden) {
	parent->SetActive(false);
	SkeletonView* view = Make("data=grill animation=idle");
	std::string told;
	view->GetState()->onStart.Add([&](TrackEntry& entry) { told += "start " + entry.Name() + " "; });
	view->GetState()->onComplete.Add([&](TrackEntry& entry) { told += "complete " + entry.Name(); });
	auto entry = view->GetState()->SetAnimation(0, "cook", false);
	Loop::Step(0.25);
	EXPECT_EQ(entry->Time(), 0);
	parent->SetActive(true);
	Loop::Step(0.25);
	EXPECT_EQ(view->GetState()->Current(0), entry); // showing it doesn't start anew
	EXPECT_FLOAT_EQ(entry->Time(), 0.25f);
	view->SetEnabled(false);
	Loop::Step(0.25);
	EXPECT_FLOAT_EQ(entry->Time(), 0.25f);
	view->SetEnabled(true);
	for (int i = 0; i < 7; i++) {
		Loop::Step(0.25);
	}
	EXPECT_EQ(told, "start cook complete cook");
}

// Food that burnt, was thrown away and is cooked anew: not even one frame may show it burnt.
TEST_F(SkeletonViewTest, ShowsWhatPlaysFromItsFirstFrameOn) {
	SkeletonView* view = Make("data=grill animation=cook");
	Loop::Step(0.25);
	EXPECT_NE(view->GetSkeleton()->PlaceOf(0).right.y, 0);
	view->node->SetActive(false);
	view->GetState()->SetAnimation(0, "cook", false);
	Make("data=grill")->StartRoutine([view]() -> Routine {
		co_await NextFrame();
		view->node->SetActive(true); // after this frame's updates
	});
	Loop::Step(0.25);
	EXPECT_EQ(view->GetSkeleton()->PlaceOf(0).right.y, 0);
}

// A restaurant may come anew from the server while the game runs.
TEST_F(SkeletonViewTest, ReadsABundlesFileOnceUntilItIsReplaced) {
	std::string file = folder / "bundle/Skeletons/stove.txt";
	Files::MakeFolder(Files::Folder(file));
	Files::Write(file, "bone pan\n");
	SkeletonView::Use(file);
	const SkeletonData* first = &Make("data=stove")->GetSkeleton()->Data();
	EXPECT_EQ(first->FindBone("pan"), 0);
	SkeletonView::Use(file);
	EXPECT_EQ(&Make("data=stove")->GetSkeleton()->Data(), first);
	Files::Write(file, "bone pot\n");
	SkeletonView::Use(file);
	EXPECT_EQ(Make("data=stove")->GetSkeleton()->Data().FindBone("pot"), 0);
}

TEST_F(SkeletonViewTest, FollowsGameTimeAndWaitsWhileHeld) {
	SkeletonView* free = Make("data=grill animation=cook");
	SkeletonView* held = Make("data=grill animation=cook");
	held->node->SetHeld(true);
	Loop::Step(0.25);
	Time::scale = 0;
	Loop::Step(0.25);
	EXPECT_FLOAT_EQ(free->GetState()->Current(0)->Time(), 0.25f);
	EXPECT_EQ(held->GetState()->Current(0)->Time(), 0);
}

// A handler may set the next animation, rebuild the skeleton or destroy its node.
TEST_F(SkeletonViewTest, HandlersMayDoAnything) {
	Ref<SkeletonView> view = Make("data=grill");
	auto entry = view->GetState()->SetAnimation(0, "cook", false);
	entry->onComplete.Add([&](TrackEntry&) { view->Rebuild(); });
	entry->onComplete.Add([&](TrackEntry& same) {
		EXPECT_EQ(same.Name(), "cook");
		view->GetState()->SetAnimation(0, "idle", true);
		view->node->Destroy();
	});
	entry = nullptr;
	for (int i = 0; i < 9; i++) {
		Loop::Step(0.25);
	}
	EXPECT_FALSE(view);
	EXPECT_EQ(log.Text(), "");
}
