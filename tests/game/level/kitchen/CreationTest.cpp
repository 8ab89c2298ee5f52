#include "game/ui/effects/Glissa.h"
#include "game/ui/effects/SpineController.h"
#include "tests/game/level/kitchen/SmallKitchen.h"

using Gameplay::TutorialManager;

namespace {
	class Creation : public SmallKitchen {
	protected:
		void Press(const std::string& item, int part = 0) { Get(item)->OnPointerDown(Get(item, part)); }
		float Alpha(const std::string& item, int part = 0) { return Get(item, part)->GetSpine()->GetAlpha(); }
	};

	// What is there from the start of a level.
	const std::string THERE = R"("RestaurantItem":{"createdWhenLoadScene":true})";
	const std::string BEGINS_COOKING = R"("CreationSpineState":{"upgradeIndexFromItemName":"Any","creationStates":[{"animationName":"cook","isLoop":false}]})";
	const std::string NO_UPGRADES = R"([{"configName":"Spoon","level":1}])";
	// Two of the three places may be used before the first upgrade.
	const std::string TWO_PLACES = R"([{"id":1,"configName":"Grill","level":1,"capacity":2},{"id":1,"configName":"Grill","level":2,"capacity":3}])";
}

TEST_F(Creation, ATouchFillsThePlacesThatTheUpgradeAllows) {
	std::string tray = R"({"Tray":{)" + THERE + R"(,"InteractToCreateOtherItem":{"interactions":[
		{"type":3,"itemName":"Grill","preChecking":true,"playAnimation":{"name":"burnt"},"playAnimationAfterCreating":{"name":"ready"}},
		{"type":3,"itemName":"Grill","quantity":5,"playAnimationAfterCreating":{"name":"burnt"}}]}},)";
	Build(tray + R"("Grill":{"parts":3,"CreationConditions":{},)" + BEGINS_COOKING + "}}", TWO_PLACES);
	Press("Tray");
	EXPECT_EQ(States("Grill"), "cook - -"); // the item's own beginning wins
	EXPECT_EQ(States("Tray"), "ready");
	Press("Tray");
	EXPECT_EQ(States("Grill"), "cook cook -");
	EXPECT_EQ(States("Tray"), "ready");
	Press("Tray"); // the first rule asks for a free place, the second one doesn't
	EXPECT_EQ(States("Grill"), "cook cook -");
	EXPECT_EQ(States("Tray"), "burnt");

	Upgrade(1, 2);
	kitchen->OnSetupLevel(true);
	EXPECT_EQ(States("Grill"), "- - -");
	Get("Grill", 1)->SetActive(true, true);
	EXPECT_EQ(kitchen->CreateItem("Grill", 5), Get("Grill", 2));
	EXPECT_EQ(States("Grill"), "cook cook cook");
	EXPECT_EQ(kitchen->CreateItem("Grill", 5), nullptr);
	EXPECT_THROW(kitchen->CreateItem("Oven", 1), Error);
}

TEST_F(Creation, EveryConditionOfARuleCounts) {
	struct {
		const char* conditions;
		bool holds;
	} cases[] = {
		{R"("ownerAnimationName":"ready")", true},
		{R"("ownerAnimationName":"cook")", false},
		{R"("ownerAnimationCompleted":true)", false},
		{R"("ownerUpgradeIndex":1)", false},
		{R"("ownerAnimationPausing":1)", true},
		{R"("ownerAnimationPausing":0)", false},
		{R"("whenFoodTimerInState":1)", false},
		{R"("baseOnOtherItem":true,"baseOnItemName":"Grill","baseOnUpgradeIndex":0)", true},
		{R"("baseOnOtherItem":true,"baseOnItemName":"Grill")", false},
		{R"("baseOnOtherItem":true,"baseOnItemName":"Oven","baseOnUpgradeIndex":0)", false},
	};
	for (const auto& [conditions, holds] : cases) {
		Build(R"({"Tray":{)" + THERE + R"(,"InteractToCreateOtherItem":{"interactions":[{"type":3,"itemName":"Grill","playAnimation":{"name":"cook"},)" + conditions
			+ R"(}]}},"Grill":{}})", NO_UPGRADES);
		Get("Tray", 0)->SetState("ready", true, false);
		Press("Tray");
		EXPECT_EQ(States("Grill"), holds ? "cook" : "-") << conditions;
	}
}

TEST_F(Creation, ATouchCanActOnPartsOfAnotherItem) {
	std::string machine = R"({"Machine":{"parts":2,)" + THERE + R"(,"InteractToCreateOtherItem":{"clickTargetItem":"Cup",
		"interactions":[{"type":3,"ownerAnimationName":"idle","itemName":"Steam","playAnimationAfterCreating":{"name":"ready"}}])";
	std::string others = R"(}},"Cup":{"parts":3},"Steam":{"parts":9}})";
	auto fill = [this] {
		for (int i : {0, 1, 2}) {
			Get("Cup")->SetActiveAndPlayAtIndex(i, "idle", true);
		}
		Get("Cup", 0)->SetActive(false, true);
		Press("Machine");
	};
	Build(machine + others, NO_UPGRADES);
	fill();
	EXPECT_EQ(States("Cup"), "- ready idle"); // hidden ones don't count

	Build(machine + R"(,"partListByUpgrades":[{"partListBySiblingIndexs":[{"items":[2,1]},{"items":[7]}]}])" + others, NO_UPGRADES);
	fill();
	EXPECT_EQ(States("Cup"), "- idle ready");
	Press("Machine", 1);
	EXPECT_EQ(log.Count("Cup is out of index: 7"), 1u) << log.Text();
}

TEST_F(Creation, AnimationsBringOtherItems) {
	Build(R"({"Grill":{"StateFlow":{"flows":[{"fromAnimation":"cook","toAnimation":"ready"}]},"CreateOtherItemWhenChangeState":{"states":[
		{"ownerAnimationName":"cook","createWhenComplete":false,"createItemName":"Smoke"},
		{"ownerAnimationName":"ready","createItemName":"Steam","quantity":2},
		{"ownerAnimationName":"cook","createWhenComplete":false,"createItemName":"Fire","baseOnUpgrade":true,"baseOnUpgradeOfItemName":"Grill","baseOnUpgradeIndex":1}]}},
		"Smoke":{"parts":2},"Steam":{"parts":3},"Fire":{}})", R"([{"id":1,"configName":"Grill","level":1},{"id":1,"configName":"Grill","level":2}])");
	Get("Grill", 0)->SetActive(true, true);
	Get("Grill", 0)->SetState("cook", false, false);
	EXPECT_EQ(Get("Smoke")->ActiveCount(), 1);
	EXPECT_EQ(Get("Steam")->ActiveCount(), 0);
	Run(3.2);
	EXPECT_GE(Get("Steam")->ActiveCount(), 2);
	EXPECT_EQ(Get("Fire")->ActiveCount(), 0);
	Upgrade(1, 2);
	kitchen->OnSetupLevel(true);
	Get("Grill", 0)->SetActive(true, true);
	Get("Grill", 0)->SetState("cook", false, false);
	EXPECT_EQ(Get("Fire")->ActiveCount(), 1);
}

TEST_F(Creation, ItemsShareAPlaceOrComeTogether) {
	Build(R"({"Cola":{"parts":3,"SamePosition":{"infos":[{"index":0,"withs":[{"itemName":"Juice","index":1},{"itemName":"Milk","index":0}]}]}},
		"Juice":{"parts":2},"Cup":{"Couple":{"info":{"linkedItemName":"Straw","indexOfLinkedItemName":1}}},"Straw":{"parts":2}})", NO_UPGRADES);
	Get("Juice", 1)->SetActive(true, true);
	kitchen->CreateItem("Cola", 1);
	EXPECT_FALSE(Get("Cola", 0)->IsActive());
	EXPECT_TRUE(Get("Cola", 1)->IsActive());
	Get("Juice", 1)->SetActive(false, true);
	kitchen->CreateItem("Cola", 1);
	EXPECT_TRUE(Get("Cola", 0)->IsActive());

	for (bool isShown : {true, false}) {
		Get("Cup", 0)->SetActive(isShown, true);
		EXPECT_EQ(Get("Straw", 1)->IsActive(), isShown);
		EXPECT_FALSE(Get("Straw", 0)->IsActive());
	}
}

TEST_F(Creation, NothingIsGivenForAPlaceThatIsTaken) {
	Build(R"({"Kettle":{)" + THERE + R"(,"InteractToCreateOtherItem":{"interactions":[
		{"type":3,"itemName":"Cup","preChecking":true,"playAnimationAfterCreating":{"name":"idle"}}]}},
		"Cup":{"SamePosition":{"infos":[{"index":0,"withs":[{"itemName":"Box","index":0}]}]}},"Box":{}})", NO_UPGRADES);
	Get("Kettle", 0)->SetState("ready", true, false);
	Get("Box", 0)->SetActive(true, true);
	Press("Kettle");
	EXPECT_EQ(Get("Cup")->ActiveCount(), 0);
	EXPECT_EQ(States("Kettle"), "ready");
	Get("Box", 0)->SetActive(false, true);
	Press("Kettle");
	EXPECT_EQ(Get("Cup")->ActiveCount(), 1);
	EXPECT_EQ(States("Kettle"), "idle");
}

TEST_F(Creation, PartsBeginAsTheirUpgradeSays) {
	Build(R"({"Grill":{)" + THERE + R"(,"CreationSpineState":{"creationStates":[{"upgradeLevelIndex":0,"animationName":"cook"},{"upgradeLevelIndex":1,"animationName":"ready"}]}},
		"Still":{"RestaurantItem":{"createdWhenLoadScene":true,"startAtAnimationPercent":50},)" + BEGINS_COOKING + "}}",
		R"([{"id":1,"configName":"Grill","level":1},{"id":1,"configName":"Grill","level":2},{"id":1,"configName":"Grill","level":3}])");
	EXPECT_EQ(States("Grill"), "cook");
	Upgrade(1, 2);
	GameplayManager::LevelStarted = false;
	kitchen->OnSetupLevel(true);
	EXPECT_EQ(States("Grill"), "ready");
	// Nothing moves before the level begins.
	Run(0.5);
	EXPECT_EQ(Get("Grill", 0)->GetSpineSkeletonTimeScale(), 0);
	EXPECT_NEAR(Get("Still", 0)->GetSpinePercent(), 0.5f, 0.01f);
	GameplayManager::LevelStarted = true;
	kitchen->OnStartGameplay();
	Run(0.5);
	EXPECT_EQ(Get("Grill", 0)->GetSpineSkeletonTimeScale(), 1);
	EXPECT_NEAR(Get("Still", 0)->GetSpinePercent(), 0.75f, 0.02f);

	Upgrade(1, 3);
	EXPECT_THROW(kitchen->OnSetupLevel(true), Error);
	EXPECT_EQ(log.Count("1 - ready"), 1u) << log.Text();
}

TEST_F(Creation, NewPartsAppearWithTheirDelay) {
	Build(R"({"Grill":{"RestaurantItem":{"delayAtCreateItem":0.3}},"Smoke":{"RestaurantItem":{"delayAtCreateItemAtRootActive":0.3}}})", NO_UPGRADES);
	kitchen->CreateItem("Grill", 1, {"cook"});
	Get("Smoke", 0)->SetActive(true, true);
	EXPECT_EQ(States("Grill"), "cook");
	EXPECT_EQ(Alpha("Grill"), 0);
	EXPECT_EQ(Alpha("Smoke"), 0);
	Glissa::PauseAll(TWEEN_TAG::GAMEPLAY);
	Run(0.5);
	EXPECT_EQ(Alpha("Grill"), 0);
	EXPECT_EQ(Alpha("Smoke"), 1); // a pause doesn't hold that one
	Glissa::ResumeAll(TWEEN_TAG::GAMEPLAY);
	Run(0.4);
	EXPECT_EQ(Alpha("Grill"), 1);

	// The level ends before it appears. In the next one it must be seen again.
	Get("Grill")->SetActiveAll(false, true);
	kitchen->CreateItem("Grill", 1, {"cook"});
	Glissa::CancelAll(TWEEN_TAG::GAMEPLAY);
	kitchen->OnSetupLevel(true);
	EXPECT_EQ(Alpha("Grill"), 1);
}
