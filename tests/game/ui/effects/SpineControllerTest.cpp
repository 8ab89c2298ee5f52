#include "engine/core/Loop.h"
#include "engine/core/Node.h"
#include "engine/core/Scenes.h"
#include "engine/motion/SkeletonView.h"
#include "engine/scene/Template.h"
#include "game/ui/effects/ChestAnimation.h"
#include "game/ui/effects/SpineController.h"
#include "tests/support/LogLines.h"

#include <gtest/gtest.h>

#include <limits>

using QuillBarrow::SpineController;
using QuillBarrow::SpineTimescaleDuration;

namespace {
	const auto pan = SkeletonData::Read("pan", [](const std::string&) {
		return "bone pan\nbone lid in pan\nanimation cook 2\n\tpan move 0: 0 0 linear, 2: 200 0\nanimation ready 1 loop\n"
			"animation burnt 4\nanimation lift 1\n\tlid turn 0: 30, 1: 30\n\tevent 0.5: reward, 1: grown\n";
	});

	class SpineControllerTest : public testing::Test {
	protected:
		void TearDown() override {
			SpineController::isLevelStarted = nullptr;
			Scenes::Clear();
		}
		void Run(float seconds) {
			for (; seconds > 0; seconds -= 0.125f) {
				Loop::Step(0.125);
			}
		}
		SkeletonView* MakeView(const std::string& name = "pan") {
			auto* view = Node::Create(name)->Add<SkeletonView>();
			view->SetData(pan, "");
			return view;
		}

		LogLines log;
		SkeletonView* view = MakeView();
		std::unique_ptr<SpineController> spine = std::make_unique<SpineController>(view, SPINE_TAG::GAMEPLAY);
	};
}

TEST_F(SpineControllerTest, PlaysAnewOnlyWhatIsNewOrReset) {
	EXPECT_TRUE(spine->Play("cook"));
	Run(0.5f);
	EXPECT_FALSE(spine->Play("cook"));
	EXPECT_FLOAT_EQ(spine->GetCurrentAnimationPercent(), 0.25f);
	EXPECT_FALSE(spine->Play("cook", true));
	EXPECT_FLOAT_EQ(spine->GetCurrentAnimationPercent(), 0);
	EXPECT_TRUE(spine->PlayLoop("ready"));
	EXPECT_FALSE(spine->PlayLoop("ready"));
	for (std::string unknown : {"fry", ""}) {
		EXPECT_THROW(spine->Play(unknown), Error);
		EXPECT_THROW(spine->PlayLoop(unknown), Error);
		EXPECT_THROW(spine->Add(unknown), Error);
	}
	EXPECT_EQ(spine->GetCurrent(), "ready");

	spine->Add("cook");
	spine->AddLoop("cook");
	EXPECT_TRUE(spine->GetCurrentTrack()->Next()->loop);
	EXPECT_FALSE(spine->GetCurrentTrack()->Next()->Next());
	Run(1.5f);
	EXPECT_EQ(spine->GetCurrent(), "cook");
}

TEST_F(SpineControllerTest, KeepsItsPoseOnlyInALevel) {
	static bool isLevel;
	SpineController::isLevelStarted = [] { return isLevel; };
	spine->NotSetToSetupPose = true;
	for (bool isKept : {false, true}) {
		isLevel = isKept;
		spine->Play("lift", true);
		Run(0.1f);
		spine->Play("cook");
		EXPECT_EQ(view->GetSkeleton()->bones[1].rotation != 0, isKept);
	}
	spine->NotSetToSetupPose = false;
	spine->Play("burnt");
	EXPECT_EQ(view->GetSkeleton()->bones[1].rotation, 0);
	spine->Play("lift");
	EXPECT_EQ(view->GetSkeleton()->bones[1].rotation, 30) << "a tween may begin it, right before it is drawn";
}

TEST_F(SpineControllerTest, ALevelsPauseIsABrakeOfItsOwn) {
	SpineController held(MakeView(), SPINE_TAG::GAMEPLAY);
	SpineController display(MakeView(), SPINE_TAG::NONE);
	auto gone = std::make_unique<SpineController>(MakeView(), SPINE_TAG::GAMEPLAY);
	SpineController orphan(MakeView("orphan"), SPINE_TAG::GAMEPLAY);
	gone = nullptr;
	orphan.GetGo()->Destroy();
	for (auto* one : {spine.get(), &held, &display}) {
		one->Play("burnt");
	}
	held.SetSkeletonTimescale(0);

	SpineController::PauseAll(SPINE_TAG::GAMEPLAY);
	Run(1);
	EXPECT_FLOAT_EQ(spine->GetCurrentAnimationPercent(), 0);
	EXPECT_FLOAT_EQ(display.GetCurrentAnimationPercent(), 0.25f);
	SpineController::ResumeAll(SPINE_TAG::GAMEPLAY);
	Run(1);
	EXPECT_FLOAT_EQ(spine->GetCurrentAnimationPercent(), 0.25f);
	EXPECT_FLOAT_EQ(held.GetCurrentAnimationPercent(), 0);
	held.SetPoseAtPercent(0.5f);
	EXPECT_FLOAT_EQ(held.GetRemainingPlayingTimeOfCurrentAnimation(), 2);

	EXPECT_FALSE(orphan.Play("cook"));
	EXPECT_EQ(orphan.GetCurrentAnimationPercent(), -1);
	EXPECT_EQ(log.Count("maybe not active in Hierachy! orphan"), 1u);
	EXPECT_NE(held.GetLogInfo().find("anim = burnt, anim percent = 0.5, alpla = 1, freeze = False, completed = False"), std::string::npos);
	EXPECT_NE(orphan.GetLogInfo().find("go = null"), std::string::npos);
	EXPECT_THROW(SpineController(nullptr, SPINE_TAG::NONE), Error);
}

TEST_F(SpineControllerTest, EachAnimationTakesItsSpeedAndItsEndFromTheMaps) {
	auto speeds = spine->GetDefaultTimescaleDurations();
	speeds->at("cook").SetDuration(4);
	speeds->erase("burnt");
	// The first listener plays something else at once: both entries must have their own speed.
	std::map<std::string, std::shared_ptr<TrackEntry>> started;
	spine->AddStartAction([&](TrackEntry& entry) {
		started[entry.Name()] = entry.shared_from_this();
		if (entry.Name() == "cook") {
			spine->PlayLoop("ready");
		}
	});
	spine->SetTimescaleOnStartData(speeds);
	speeds->at("ready").SetTimescale(3); // the map stays the caller's
	spine->Play("cook");
	EXPECT_FLOAT_EQ(started["cook"]->speed, 0.5f);
	EXPECT_FLOAT_EQ(started["ready"]->speed, 3);
	spine->Play("burnt");
	EXPECT_FLOAT_EQ(spine->GetCurrentTimescale(), 1);
	EXPECT_FLOAT_EQ(spine->Duration("cook"), 4);
	EXPECT_FLOAT_EQ(spine->Duration("burnt"), 4);
	EXPECT_THROW(spine->Duration("fry"), Error);
	speeds->emplace("burnt", 4.f).first->second.SetTimescale(2);
	spine->UpdateTimescaleInstant();
	EXPECT_FLOAT_EQ(spine->GetCurrentTimescale(), 2);
	spine->SetTimescaleOnStartData(nullptr);
	spine->Play("burnt", true);
	EXPECT_FLOAT_EQ(spine->GetCurrentTimescale(), 1);

	auto ends = std::make_shared<SpineController::EndTimes>(SpineController::EndTimes{{"burnt", 1}});
	spine->SetAnimationEndData(ends);
	EXPECT_FLOAT_EQ(ends->at("cook"), 2);
	spine->Play("burnt", true);
	Run(0.5f);
	EXPECT_FLOAT_EQ(spine->GetCurrentAnimationPercent(), 0.5f);
	Run(0.5f);
	EXPECT_TRUE(spine->IsComplete());
	EXPECT_EQ(log.Count(), 0u);

	auto second = std::make_shared<SpineController::EndTimes>();
	spine->SetAnimationEndData(second);
	EXPECT_TRUE(second->empty());
	spine->Play("burnt", true);
	EXPECT_FLOAT_EQ(spine->GetCurrentTrack()->end, 4);
	spine->SetAnimationEndData(nullptr);
	spine->SetAnimationEndData(nullptr);
	EXPECT_EQ(log.Count("register the event AnimationEndData"), 2u);
}

TEST_F(SpineControllerTest, TellsEachStartOnceAndEachCycle) {
	std::string told;
	spine->AddStartAction([&](TrackEntry& entry) { told += "+" + entry.Name() + (spine->GetCurrent() == entry.Name() ? " " : "? "); });
	spine->AddCompleteAction([&](TrackEntry& entry) {
		told += "-" + entry.Name() + " ";
		if (entry.Name() == "cook") {
			spine->PlayLoop("ready");
		}
	});
	view->node->SetActive(false); // hidden parts take orders too
	spine->Play("cook");
	EXPECT_EQ(told, "+cook ");
	Run(3);
	view->node->SetActive(true);
	spine->SetSkeletonTimescale(0);
	spine->SetPoseAtPercent(1);
	Run(0.1f);
	EXPECT_EQ(told, "+cook -cook +ready ");
	spine->SetSkeletonTimescale(1);
	Run(1);
	Run(1);
	EXPECT_EQ(told, "+cook -cook +ready -ready -ready ");

	int ended = 0;
	spine->PlayWithCompleteAction("ready", Action<>([&] { ended += 100; })); // goes on already
	spine->PlayLoopWithCompleteAction("ready", Action<>([&] { ended++; }), true);
	Run(2);
	EXPECT_EQ(ended, 2);
}

TEST_F(SpineControllerTest, SpeedAndDurationFollowEachOther) {
	struct Case {
		float timescale, duration; // what is set; the other is 0
		float expectedTimescale, expectedDuration;
	};
	const float endless = std::numeric_limits<float>::max();
	for (Case test : {Case{0.5f, 0, 0.5f, 4}, {-1, 0, 0, endless}, {0, 1, 2, 1}, {0, -1, 0, endless}}) {
		SpineTimescaleDuration timing(2);
		test.duration != 0 ? timing.SetDuration(test.duration) : timing.SetTimescale(test.timescale);
		EXPECT_FLOAT_EQ(timing.GetTimescale(), test.expectedTimescale);
		EXPECT_FLOAT_EQ(timing.GetDuration(), test.expectedDuration);
	}
	// A loop that takes no time must not hold up the frame for ever.
	auto speeds = spine->GetDefaultTimescaleDurations();
	speeds->at("ready").SetDuration(0);
	spine->SetTimescaleOnStartData(speeds);
	spine->PlayLoop("ready");
	Run(0.1f);
	EXPECT_TRUE(spine->IsComplete());
}

TEST_F(SpineControllerTest, AChestTellsItsEventsOnce) {
	Node* node = Template::Read("chest +ChestAnimation strScale=lift strIdle=ready strOpen=burnt strShowRewardEvent=reward strEndScaleEvent=grown", "test");
	auto* chest = node->Clone()->Get<ChestAnimation>();
	Template::Discard(node);
	chest->PlayOpen(Action<>()); // without a skeleton nothing happens
	chest->node->Add<SkeletonView>()->SetData(pan, "");
	int shown = 0;
	int opened = 0;
	chest->SetShowRewardAction(Action<>([&] { shown++; }));
	chest->PlayOpen(Action<>([&] { opened++; }));
	Run(0.75f);
	chest->PlayScale(); // it plays already
	Run(0.75f);
	EXPECT_EQ(shown, 1);
	EXPECT_EQ(opened, 1);
	chest->ResetAnimation("lift", true);
	Run(2);
	EXPECT_EQ(shown, 3);
	EXPECT_EQ(opened, 1);
}
