/*
 * Checks how a kitchen item and its parts report touches, find and change their states, come and
 * go, and scale during effects. A test builds a small restaurant from JSON, takes items and parts
 * with Get, acts on them and lets frames pass with Run before it looks at the result. The touch
 * tests read counters that listeners on the item raise. The listeners hang on the built item, so a
 * new Build needs a new Listen, while the counters live on in the fixture.
 */
#include "game/level/testers/DebugGo.h"
#include "game/ui/input/PointerDownHandler.h"
#include "tests/game/level/kitchen/SmallKitchen.h"

namespace {
	class KitchenItems : public SmallKitchen {
	protected:
		void SetUp() override {
			SmallKitchen::SetUp();
			Gameplay::ConfigsManager::Instance()->SetRestConfig(REST, {});
		}

		// Counts what the item tells of its parts.
		void Listen(HierachyItem* item) {
			item->onPointerDown.Add([this](HierachyItemPart*) { presses++; });
			item->onClick.Add([this](HierachyItemPart*) { clicks++; });
			item->onDoubleClick.Add([this](HierachyItemPart*) { doubleClicks++; });
		}
		void Press(HierachyItemPart* part) {
			// The handler sits on the last child of the part's node, so another child added after
			// it would break this. Clicks and double clicks follow from the presses and the time
			// between them.
			part->go_s->GetChildren().back()->Get<QuillBarrow::PointerDownHandler>()->OnPointerDown({});
		}
		// A rule for each kind of touch that never does anything, so that the parts take touches.
		std::string BuildTouched(bool hasDelay) {
			// Types 1, 2 and 3 are the rules for a click, a double click and a press. The skeleton
			// has no animation called never, so none of them can match.
			return std::string(R"({"Pan":{"parts":2,"RestaurantItem":{"doubleClickHasDelay":)") + (hasDelay ? "true" : "false") +
				R"(},"InteractToHide":{"interactions":[{"type":1,"animation":{"name":"never"}},{"type":2,"animation":{"name":"never"}},{"type":3,"animation":{"name":"never"}}]}}})";
		}

		int presses = 0;
		int clicks = 0;
		int doubleClicks = 0;
	};
}

TEST_F(KitchenItems, TellTapsFromDoubleTaps) {
	struct Case {
		bool hasDelay;
		std::vector<float> pauses; // after each press
		int clicks, doubleClicks;
	};
	// With the delay, presses 0.1 s apart give one double click and no click, and 0.3 s apart two
	// clicks; three quick ones end as neither. Without it, 0.3 s still makes a double click,
	// though both clicks are told as well, hence 2 and 1.
	for (const Case& one : {Case{true, {0.3f}, 1, 0}, {true, {0.1f, 0.3f}, 0, 1}, {true, {0.3f, 0.3f}, 2, 0}, {true, {0.1f, 0.1f, 0.3f}, 0, 0},
			 {false, {0.6f}, 1, 0}, {false, {0.3f, 0.6f}, 2, 1}, {false, {0.1f, 0.6f}, 0, 1}, {false, {0.6f, 0.6f}, 2, 0}}) {
		Build(BuildTouched(one.hasDelay), "[]");
		Get("Pan")->SetActiveAll(true, false);
		Listen(Get("Pan"));
		presses = clicks = doubleClicks = 0;
		for (float pause : one.pauses) {
			Press(Get("Pan", 1));
			// The last pause also gives a waiting click time to come before the counts are read.
			Run(pause);
		}
		std::string name = one.hasDelay ? "with delay " : "at once ";
		EXPECT_EQ(presses, int(one.pauses.size())) << name << one.pauses.size();
		EXPECT_EQ(clicks, one.clicks) << name << one.pauses.size() << " " << one.pauses[0];
		EXPECT_EQ(doubleClicks, one.doubleClicks) << name << one.pauses.size() << " " << one.pauses[0];
	}
}

TEST_F(KitchenItems, TapsOnHiddenPartsAreForgotten) {
	Build(BuildTouched(false), "[]");
	HierachyItemPart* pan = Get("Pan", 0);
	pan->SetActive(true, true);
	Listen(Get("Pan"));
	// Hides the part within its own press. The press is still counted, but the click that would
	// follow must be dropped, and must not turn up when the part is shown again.
	Get("Pan")->onPointerDown.Add([](HierachyItemPart* part) { part->SetActive(false, true); });
	Press(pan);
	Run(1);
	pan->SetActive(true, true);
	Run(1);
	EXPECT_EQ(presses, 1);
	EXPECT_EQ(clicks, 0);
}

TEST_F(KitchenItems, ATouchIsNoHalfOfADoubleOneOnceThePartHasLeft) {
	Build(BuildTouched(false), "[]");
	HierachyItemPart* pan = Get("Pan", 0);
	pan->SetActive(true, true);
	Listen(Get("Pan"));
	Press(pan);
	Run(0.2);
	// Added after the listeners of Listen, and counts on their having run first: presses is
	// already 2 when the second press gets here.
	Get("Pan")->onPointerDown.Add([this](HierachyItemPart* part) {
		if (presses == 2) {
			part->SetActive(false, true);
		}
	});
	Press(pan);
	EXPECT_FALSE(pan->IsActive());
	EXPECT_EQ(doubleClicks, 0) << "it was served, and thrown away too";
	pan->SetActive(true, true);
	Run(0.2);
	// The second press is recent enough for a pair, but hiding the part has ended it as a first
	// half. This third one starts anew, and the fourth completes it.
	Press(pan);
	EXPECT_EQ(doubleClicks, 0) << "this is another one";
	Run(0.2);
	Press(pan);
	EXPECT_EQ(doubleClicks, 1);
}

// Whoever touches an empty plate and then fills it would lose the food to the next touch.
TEST_F(KitchenItems, ATouchIsNoHalfOfADoubleOneOnceThePartHoldsSomethingElse) {
	Build(BuildTouched(false), "[]");
	HierachyItemPart* pan = Get("Pan", 0);
	pan->SetActive(true, true);
	pan->SetState("idle", true, false);
	Listen(Get("Pan"));
	Press(pan);
	Run(0.2);
	pan->SetState("ready", true, false);
	Press(pan);
	EXPECT_EQ(doubleClicks, 0);
	Run(0.2);
	// Sets the state the part already has. A pair is broken by a different state, not by the call
	// itself.
	pan->SetState("ready", true, false);
	Press(pan);
	EXPECT_EQ(doubleClicks, 1) << "it is the same as before";
}

TEST_F(KitchenItems, DevelopersFindAllOfThemUnlocked) {
	const char* LATE = R"([{"id":1,"configName":"Pan","level":1,"unlockAt":3}])";
	Build(R"({"Pan":{"RestaurantItem":{"createdWhenLoadScene":true}}})", LATE);
	EXPECT_FALSE(Get("Pan", 0)->IsActive());
	EXPECT_FALSE(kitchen->IsUnlockedItem("Pan"));
	Node* debug = Node::Create("Debug");
	debug->Add<Gameplay::DebugGo>();
	// Build ran OnSetupLevel before there was a DebugGo, so it has to run again to take notice of
	// it.
	kitchen->OnSetupLevel(true);
	EXPECT_TRUE(Get("Pan", 0)->IsActive());
	EXPECT_TRUE(kitchen->IsUnlockedItem("Pan"));
}

TEST_F(KitchenItems, AreFoundByTheirState) {
	Build(R"({"Pan":{"parts":4}})", "[]");
	HierachyItem* item = Get("Pan");
	item->SetActive(true, 3, false);
	Get("Pan", 1)->SetState("burnt", false, false);
	Get("Pan", 2)->SetState("ready", true, false);
	EXPECT_EQ(item->FindActive(true), Get("Pan", 0));
	EXPECT_EQ(item->FindActive(false), Get("Pan", 3));
	EXPECT_EQ(item->FindActive(true, "ready"), Get("Pan", 2));
	EXPECT_EQ(item->FindActive(true, SpineState{"burnt", true}), nullptr) << "not over yet";
	// Burnt lasts 1 s and doesn't loop, so after 1.1 s it counts as complete.
	Run(1.1);
	EXPECT_EQ(item->FindActive(true, SpineState{"burnt", true}), Get("Pan", 1));
	// Several states are alternatives: part 1 is burnt and part 2 ready, which makes 2. An empty
	// list sets no condition and gives the three visible parts.
	EXPECT_EQ(item->FindActives(true, {SpineState{"burnt"}, SpineState{"ready"}}).size(), 2u);
	EXPECT_EQ(item->FindActives(true, std::vector<SpineState>()).size(), 3u);

	EXPECT_TRUE(item->SetState("burnt", "idle", true, false));
	EXPECT_EQ(Get("Pan", 1)->GetAnimationName(), "idle");
	EXPECT_FALSE(item->SetState("burnt", "idle", true, false));
	EXPECT_FALSE(item->SetState(SpineState{}, 3, "idle", true, false)) << "it is hidden";
	EXPECT_TRUE(item->SetState(SpineState{"ready"}, 2, "cook", false, false));
}

TEST_F(KitchenItems, TellBeforePartsComeAndGo) {
	Build(R"({"Pan":{"parts":3}})", "[]");
	HierachyItem* item = Get("Pan");
	std::string story;
	item->onBeforeActive.Add([&](HierachyItemPart* part) { story += part->IsActive() ? "" : "+" + std::to_string(part->SiblingIndex); });
	item->onBeforeInactive.Add([&](HierachyItemPart* part) { story += "-" + std::to_string(part->SiblingIndex); });
	item->SetActiveFirstParts(2, true);
	EXPECT_EQ(story, "+0+1-2");
	item->SetActiveFirstParts(0, true);
	EXPECT_EQ(story, "+0+1-2-0-1-2") << "also those that are hidden already";
	item->SetActiveAll(true, false);
	// Three more entries would make 18 characters, so showing the parts with false as the second
	// argument adds none.
	EXPECT_EQ(story.size(), 12u);
}

TEST_F(KitchenItems, HeldPartsGoOnWithTheNextState) {
	Build(R"({"Pan":{},"Picture":{"looks":1}})", "[]", {"Picture"});
	HierachyItemPart* pan = Get("Pan", 0);
	pan->SetActive(true, false);
	pan->SetState("cook", false, false);
	// A time scale of 0 freezes the animation. The next SetState returns false, as cook is playing
	// already, but must still set the scale back to 1.
	pan->SetSpineSkeletonTimeScale(0);
	EXPECT_FALSE(pan->SetState("cook", false, false)) << "the same again";
	EXPECT_EQ(pan->GetSpineSkeletonTimeScale(), 1);
	EXPECT_THROW(Get("Picture", 0)->SetState("cook", false, false), Error);
}

TEST_F(KitchenItems, JumpOnlyWhereTheyAreSeen) {
	Build(R"({"Pan":{"parts":2}})", "[]");
	Get("Pan", 1)->SetActive(true, false);
	EXPECT_FALSE(Get("Pan")->PlayLaunchEffect());
	Get("Pan", 0)->SetActive(true, false);
	EXPECT_TRUE(Get("Pan")->PlayLaunchEffect());
	Run(0.1);
	EXPECT_GT(Get("Pan", 0)->go_s->GetLocalScale().x, 1.2f);
	EXPECT_FALSE(Get("Pan")->PlayLaunchEffect()) << "still in the air";
	Run(0.2);
	EXPECT_EQ(Get("Pan", 1)->go_s->GetLocalScale().x, 1);
}

TEST_F(KitchenItems, GrowToTheirFullSizeHoweverOften) {
	Build(R"({"Pan":{}})", "[]");
	HierachyItemPart* pan = Get("Pan", 0);
	pan->SetActive(true, false);
	pan->PlayEffectUnlockNew();
	Run(0.2);
	EXPECT_LT(pan->go_s->GetLocalScale().x, 0.9f);
	// Cuts the first growth short. The second must end at exactly 1, not at a size taken from the
	// middle of the first.
	pan->PlayEffectUnlockNew();
	Run(0.5);
	EXPECT_EQ(pan->go_s->GetLocalScale().x, 1);
	pan->SetAwaitsUnlockEffect(true);
	EXPECT_EQ(pan->go_s->GetLocalScale().x, 0) << "unseen until its entrance";
	pan->PlayEffectUnlockNew();
	Run(0.5);
	EXPECT_EQ(pan->go_s->GetLocalScale().x, 1);
}

TEST_F(KitchenItems, StayInTheirBoxesUntilTheyShowThemselves) {
	Build(R"({"Pan":{"RestaurantItem":{"createdWhenLoadScene":true}},
		"Egg":{"RestaurantItem":{"createdWhenLoadScene":true},"CreationConditions":{"quantityUpgradeIndexFromItemName":"Pan"}},
		"Box":{"RestaurantItem":{"createdWhenLoadScene":true},"CreationConditions":{"quantityUpgradeIndexFromItemName":"Pan","inverse":true}}})",
		R"([{"id":1,"configName":"Pan","level":1,"unlockAt":1,"capacity":1}])");
	// Egg and Box follow Pan through their CreationConditions, Box inversely: it is visible while
	// the other two wait at scale 0. Its own scale stays 1, since it comes and goes by being
	// active.
	auto expect = [this](bool isPacked) {
		EXPECT_EQ(Get("Box", 0)->IsActive(), isPacked);
		EXPECT_EQ(Get("Box", 0)->go_s->GetLocalScale().x, 1);
		EXPECT_EQ(Get("Pan", 0)->go_s->GetLocalScale().x, isPacked ? 0 : 1);
		EXPECT_EQ(Get("Egg", 0)->go_s->GetLocalScale().x, isPacked ? 0 : 1);
	};
	expect(false);
	Get("Pan")->SetAwaitsUpgradeEffect(true);
	expect(true);
	Get("Pan")->SetAwaitsUpgradeEffect(false);
	expect(false);
	Get("Pan")->SetAwaitsUpgradeEffect(true);
	GameplayManager::Instance()->StartRoutine(Get("Pan")->PlayUpgradeEffect_CRT());
	Run(0.6);
	expect(false);
}

// Other effects run on the same object.
TEST_F(KitchenItems, KeepTheirSizeWhenTheyAreTouchedWhileTheyGrow) {
	Build(R"({"Pan":{}})", "[]");
	HierachyItemPart* pan = Get("Pan", 0);
	pan->SetActive(true, false);
	pan->PlayEffectUnlockNew();
	Run(0.35);
	pan->PlayClickEffect();
	Run(0.5);
	EXPECT_EQ(pan->go_s->GetLocalScale().x, 1);
	pan->PlayLaunchEffect();
	Run(0.1);
	// The jump has enlarged the part at this moment, and growing must not take that size for the
	// full one.
	pan->PlayEffectUnlockNew();
	Run(0.5);
	EXPECT_EQ(pan->go_s->GetLocalScale().x, 1);
	pan->PlayClickEffect();
	Run(0.05);
	// A click effect has just begun. It must not scale the part up again while it waits, so 0 has
	// to hold half a second later.
	pan->SetAwaitsUnlockEffect(true);
	Run(0.5);
	EXPECT_EQ(pan->go_s->GetLocalScale().x, 0);
}
