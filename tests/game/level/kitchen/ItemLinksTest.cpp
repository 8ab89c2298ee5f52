#include "tests/game/level/kitchen/SmallKitchen.h"

// What happens to one item because of another one.

class ItemLinks : public SmallKitchen {
protected:
	void Play(const std::string& item, int part, const std::string& animation) {
		Get(item, part)->SetActive(true, true);
		Get(item, part)->SetState(animation, false, false);
	}
};

TEST_F(ItemLinks, AnimationsChangeOtherParts) {
	Build(R"({"Cup":{"parts":3},"Bell":{},"Tap":{"parts":3,"ChangeStateToChangeState":{"flows":[
			{"thisAnimation":{"name":"cook"},"targetName":"Nobody","targetAnimationTo":"cook"},
			{"thisAnimation":{"name":"cook"},"targetName":"Cup","targetAnimationFrom":{"name":"idle"},"targetAnimationTo":"cook","chains":{"isUseChain":true}},
			{"thisAnimation":{"name":"cook"},"targetName":"Bell","targetAnimationTo":"cook"},
			{"thisAnimation":{"name":"cook","isComplete":true},"targetName":"Cup","targetAnimationTo":"ready","chains":{"isUseChain":true,"isSame":false,"chains":[2,0,1]}},
			{"thisAnimation":{"name":"ready"},"targetAnimationTo":"idle","isLoop":true}]}}})", "[]");
	for (int part : {0, 1, 2}) {
		Play("Cup", part, "idle");
	}
	Play("Bell", 0, "idle");
	Play("Tap", 1, "cook");
	EXPECT_EQ(States("Cup"), "idle cook idle");
	EXPECT_EQ(States("Bell"), "idle");
	Run(2.1);
	EXPECT_EQ(States("Cup"), "ready cook idle");

	Play("Tap", 1, "cook");
	EXPECT_EQ(States("Cup"), "ready cook idle") << "that cup is no longer idle";
	EXPECT_EQ(States("Bell"), "cook") << "so the next one is tried";
	Play("Tap", 0, "ready");
	EXPECT_EQ(States("Tap"), "idle cook -");
}

TEST_F(ItemLinks, SmokeFollowsFood) {
	const std::string grill = R"("Grill":{"parts":2,"ShowFoodTimer":{"configs":[{"animName":"cook","type":0},{"animName":"ready","type":1}]},
		"AnimationMeaning":{"meanings":[{"animation":"burnt","type":0}]},"StateFlow":{"flows":[]}})";
	const std::string smoke = R"("Smoke":{"parts":2,"SmokeItem":{"smokeItemName":"Grill","smokeItemNameAnimDefines":[
		{"animName":"ready","type":0},{"animName":"cook","type":1},{"animName":"burnt","type":5}]}})";
	const std::string times = R"([{"configName":"Grill","level":1,"cookTime":2,"burnTime":2}])";
	Build("{" + grill + "," + smoke + "}", times);
	for (auto [food, above] : std::map<std::string, std::string>{{"cook", "- ready"}, {"ready", "- cook"}, {"burnt", "- burnt"}, {"idle", "- -"}}) {
		Play("Grill", 1, food);
		EXPECT_EQ(States("Smoke"), above) << food;
	}
	Play("Grill", 1, "cook");
	Get("Grill", 1)->SetActive(false, true);
	EXPECT_EQ(States("Smoke"), "- -");

	EXPECT_FALSE(TryBuild("{" + smoke + "," + grill + "}", times));
	EXPECT_EQ(log.Count("Not found item: Grill. This item must exist in rest"), 1u);
}

TEST_F(ItemLinks, ThrownAwayFoodIsCounted) {
	Build(R"({"Trash":{"AnimationMeaning":{"meanings":[{"animation":"burnt","type":1}]}}})", "[]");
	Play("Trash", 0, "idle");
	EXPECT_EQ(GameplayManager::TrashedCount, 0);
	Play("Trash", 0, "burnt");
	EXPECT_EQ(GameplayManager::TrashedCount, 1);
}

TEST_F(ItemLinks, AnimationsMayEndEarly) {
	Build(R"({"Cup":{"Gameplay.SpineComplete":{"times":[{"s":"cook","f":0.5}]},"StateFlow":{"flows":[{"toAnimation":"idle"}]}}})", "[]");
	Play("Cup", 0, "cook");
	Run(0.4);
	EXPECT_EQ(States("Cup"), "cook");
	Run(0.2);
	EXPECT_EQ(States("Cup"), "idle");
}

TEST_F(ItemLinks, BoostersShowTheirSigns) {
	Build(R"({"Cup":{"parts":2},
		"Coin":{"ImageMeaning":{"meaning":{"referenceItem":"Cup","type":0}}},
		"Shield":{"parts":2,"ImageMeaning":{"meaning":{"referenceItem":"Cup","type":1}}}})", R"([{"configName":"Cup","level":1,"unlockAt":3}])");
	kitchen->PerformBoostIcons(IMAGE_MEANING_TYPE::IS_DOUBLE_COIN_ICON, true);
	EXPECT_EQ(Get("Coin")->ActiveCount(), 0) << "the cup comes later";
	GameplayManager::CurrentLevel = 3;
	GameplayManager::Instance()->OnActiveBoosts(BOOST_TYPE::MONEY_MAKER);
	kitchen->PerformBoostIcons(IMAGE_MEANING_TYPE::IMAGE_MEANING_TYPE_COUNT, true);
	EXPECT_EQ(Get("Coin")->ActiveCount(), 1);
	EXPECT_EQ(Get("Shield")->ActiveCount(), 0);
	GameplayManager::Instance()->OnActiveBoosts(BOOST_TYPE::TEFLON);
	EXPECT_EQ(Get("Shield")->ActiveCount(), 2);
	for (BOOST_TYPE type : {BOOST_TYPE::MONEY_MAKER, BOOST_TYPE::TEFLON}) {
		GameplayManager::Instance()->EndBoost(type);
	}
	EXPECT_EQ(Get("Coin")->ActiveCount() + Get("Shield")->ActiveCount(), 0);
}
