#include "game/level/APIManager.h"
#include "game/level/kitchen/SpecificSpineTimeConfig.h"
#include "tests/game/level/kitchen/SmallKitchen.h"

#include <cmath>

using Gameplay::APIManager;
using Gameplay::ConfigsManager;
using Gameplay::GameplayDataManager;
using Gameplay::TutorialManager;

namespace {
	// Cooks for 4 seconds, and burns 8 seconds later. The second grill is quicker.
	const std::string GRILL = R"("Grill":{"parts":2,
		"ShowFoodTimer":{"configs":[{"animName":"cook","type":0,"offWhenCompleted":true},{"animName":"ready","type":1,"offWhenCompleted":true}]},
		"AnimationMeaning":{"meanings":[{"animation":"burnt","type":0}]},
		"StateFlow":{"flows":[{"fromAnimation":"cook","toAnimation":"ready"},{"fromAnimation":"ready","toAnimation":"burnt","isLoop":false}]}})";
	const std::string TIMES = R"([{"id":1,"configName":"Grill","level":1,"cookTime":4,"burnTime":8},{"id":1,"configName":"Grill","level":2,"cookTime":2,"burnTime":8}])";

	class Cooking : public SmallKitchen {
	protected:
		void SetUp() override {
			SmallKitchen::SetUp();
			ConfigsManager::Instance()->SetRestConfig(REST, {.spineTimeScaleItems = {{.itemName = "Grill"}}});
		}

		void Cook(int part = 0) {
			Get("Grill", part)->SetActive(true, true);
			Get("Grill", part)->SetState("cook", false, false);
		}
		std::string State(int part = 0) { return Get("Grill", part)->GetAnimationName(); }
		bool HasGauge(int part = 0) { return Gauge("Grill", part)->IsActive(); }

		// The food has changed by then, and not earlier. Its gauge always shows how far it is.
		void ExpectChange(const std::string& from, const std::string& to, float seconds) {
			EXPECT_EQ(State(), from);
			for (double passed = 0; passed < seconds - 0.15; passed += 0.1) {
				Run(0.1);
				ASSERT_EQ(State(), from) << passed;
				if (HasGauge()) {
					ASSERT_NEAR(GetFill("Grill", 0), Get("Grill", 0)->GetSpinePercent(), 0.02) << from << " " << passed;
				}
			}
			Run(0.2);
			EXPECT_EQ(State(), to) << seconds;
		}
		void UseFlashFry(bool isUsed) {
			if (isUsed) {
				GameplayManager::Instance()->SetBoostFromMap(BOOST_TYPE::FLASH_FRY);
				kitchen->UpdateTimescalesDurationsFrom_BoostTime(true);
			} else {
				GameplayManager::Instance()->EndBoost(BOOST_TYPE::FLASH_FRY);
			}
		}
		void GiveGrace(float seconds) {
			Configs configs = ConfigsManager::Instance()->Main();
			configs.foodBurntDelay = seconds;
			ConfigsManager::Instance()->SetMain(configs);
			APIManager::SetFinishedTutorial(TutorialEvent::BurntFood, -1, -1, -1, false);
		}
	};
}

TEST_F(Cooking, FoodGetsReadyAndBurnsInStepWithItsGauge) {
	Build("{" + GRILL + "}", TIMES);
	Cook();
	EXPECT_TRUE(HasGauge());
	EXPECT_FALSE(HasGauge(1));
	ExpectChange("cook", "ready", 4);
	EXPECT_TRUE(HasGauge());
	EXPECT_EQ(GameplayManager::BurntCount, 0);
	ExpectChange("ready", "burnt", 8);
	EXPECT_FALSE(HasGauge());
	EXPECT_EQ(GameplayManager::BurntCount, 1);
	Run(3);
	EXPECT_EQ(State(), "burnt");
	EXPECT_EQ(GameplayManager::BurntCount, 1);
}

TEST_F(Cooking, UpgradesCookFaster) {
	Build("{" + GRILL + "}", TIMES);
	Upgrade(1, 2);
	kitchen->OnSetupLevel(true);
	Cook();
	ExpectChange("cook", "ready", 2);
	ExpectChange("ready", "burnt", 8);
}

TEST_F(Cooking, PauseHoldsFoodAndGauge) {
	GiveGrace(1);
	Build("{" + GRILL + "}", TIMES);
	Cook();
	Run(1);
	float fill = GetFill("Grill", 0);
	GameplayManager::PauseAllMotions(false, true);
	Run(5);
	EXPECT_FLOAT_EQ(GetFill("Grill", 0), fill);
	EXPECT_EQ(State(), "cook");
	GameplayManager::PauseAllMotions(false, false);
	ExpectChange("cook", "ready", 3);

	Run(7.5); // it pulses
	GameplayManager::PauseAllMotions(false, true);
	Vector3 scale = Gauge("Grill", 0)->GetLocalScale();
	Run(0.1);
	EXPECT_EQ(Gauge("Grill", 0)->GetLocalScale(), scale);
	GameplayManager::PauseAllMotions(false, false);
	Run(0.9); // the moment of grace has begun
	GameplayManager::PauseAllMotions(false, true);
	Run(5);
	EXPECT_EQ(State(), "ready");
	GameplayManager::PauseAllMotions(false, false);
	Run(1);
	EXPECT_EQ(State(), "burnt");
}

TEST_F(Cooking, FlashFryHastensWhatCooksAndLetsGoOfIt) {
	Build("{" + GRILL + "}", TIMES);
	Cook();
	Run(1);
	UseFlashFry(true);
	auto look = [&] { return Gauge("Grill", 0)->Find("Fill")->Get<Image>()->GetAlpha() + Gauge("Grill", 0)->Get<Image>()->GetAlpha(); };
	EXPECT_EQ(look(), 0) << "nobody could read it";
	Run(0.5);
	EXPECT_NEAR(GetFill("Grill", 0), 0.5, 0.02);
	UseFlashFry(false);
	EXPECT_EQ(look(), 2);
	ExpectChange("cook", "ready", 2);

	UseFlashFry(true);
	ExpectChange("ready", "burnt", 8);
	Cook();
	EXPECT_TRUE(GeneralResourcesManager::Instance()->FoodTimerInState("Grill", 0, FOOD_TIMER_TYPE::BOOST_TIME));
	ExpectChange("cook", "ready", 2);

	Configs configs = ConfigsManager::Instance()->Main();
	configs._FlashFryCookingMultiValue = 0;
	configs._FlashFryCookingTimeValue = 0.5f;
	ConfigsManager::Instance()->SetMain(configs);
	UseFlashFry(true);
	Cook();
	ExpectChange("cook", "ready", 0.5f);
}

TEST_F(Cooking, TeflonKeepsFoodReady) {
	Build("{" + GRILL + "}", TIMES);
	Cook();
	Cook(1);
	Run(5);
	EXPECT_TRUE(HasGauge());
	GameplayManager::Instance()->SetBoostFromMap(BOOST_TYPE::TEFLON);
	kitchen->CheckAndHideAllTimersWhenUsingBoostNoBurnt();
	EXPECT_FALSE(HasGauge());
	Cook(1);
	EXPECT_TRUE(HasGauge(1)) << "what cooks still has one";
	Run(18);
	EXPECT_EQ(State(0) + State(1), "readyready");
	EXPECT_FALSE(HasGauge(1));
	GameplayManager::Instance()->EndBoost(BOOST_TYPE::TEFLON);
	Run(0.1);
	for (int part : {0, 1}) {
		EXPECT_TRUE(HasGauge(part)) << "nobody would see it coming";
		EXPECT_NEAR(GetFill("Grill", part), Get("Grill", part)->GetSpinePercent(), 0.02);
	}
	Run(8);
	EXPECT_EQ(State(0) + State(1), "burntburnt");
}

TEST_F(Cooking, LessonsKeepFoodReady) {
	Build("{" + GRILL + "}", TIMES);
	TutorialManager::FoodNotBurnt = true;
	Cook();
	Run(18);
	EXPECT_EQ(State(), "ready");
	EXPECT_FALSE(HasGauge());
	GameplayManager::LevelStarted = true;
	TutorialManager::GiveUp();
	Run(0.1);
	EXPECT_TRUE(HasGauge()) << "nobody would see it coming";
	Run(8);
	EXPECT_EQ(State(), "burnt");
}

TEST_F(Cooking, FoodBurnsAMomentLaterUnlessItIsTaken) {
	Build("{" + GRILL + "}", TIMES);
	GiveGrace(2);
	Cook(0);
	Cook(1);
	Run(12.5);
	EXPECT_EQ(State(0) + State(1), "readyready");
	Get("Grill", 1)->SetActive(false, true);
	Get("Grill", 1)->SetActive(true, true);
	Run(1);
	EXPECT_EQ(State(0) + State(1), "readyready");
	Run(1);
	EXPECT_EQ(State(0) + State(1), "burntready");
}

TEST_F(Cooking, TeflonSavesFoodAtTheLastMoment) {
	Build("{" + GRILL + "}", TIMES);
	GiveGrace(2);
	Cook();
	Run(12.5);
	GameplayManager::Instance()->SetBoostFromMap(BOOST_TYPE::TEFLON);
	Run(10);
	EXPECT_EQ(State(), "ready");
	GameplayManager::Instance()->EndBoost(BOOST_TYPE::TEFLON);
	Run(10);
	EXPECT_EQ(State(), "burnt");
}

TEST_F(Cooking, SecondChanceMakesBurntFoodReady) {
	Build("{" + GRILL + "}", TIMES);
	Cook(0);
	Run(2);
	Cook(1);
	Run(10.5);
	EXPECT_EQ(State(0) + State(1), "burntready");
	kitchen->ResetAllItemsToCookedAnimation();
	for (int part : {0, 1}) {
		EXPECT_EQ(State(part), "ready");
		EXPECT_TRUE(HasGauge(part));
		EXPECT_LT(GetFill("Grill", part), 0.01);
	}
	ExpectChange("ready", "burnt", 8);
}

TEST_F(Cooking, RulesAskTheGauge) {
	Build("{" + GRILL + "}", TIMES);
	using enum FOOD_TIMER_TYPE;
	auto holds = [](FOOD_TIMER_TYPE state) { return GeneralResourcesManager::Instance()->FoodTimerInState("Grill", 0, state); };
	auto all = [&] {
		std::string text;
		for (auto state : {COOKING, COOKED, BOOST_TIME, HIDING, COOKING_OR_BOOST_TIME, FOOD_TIMER_TYPE_COUNT}) {
			text += holds(state) ? "1" : "0";
		}
		return text;
	};
	EXPECT_EQ(all(), "000101");
	Cook();
	EXPECT_EQ(all(), "100011");
	Run(4.1);
	EXPECT_EQ(all(), "010001");
	Get("Grill", 0)->SetActive(false, true);
	EXPECT_EQ(all(), "000101");
	EXPECT_FALSE(GeneralResourcesManager::Instance()->FoodTimerInState("Plate", 0, HIDING));

	GameplayManager::LevelStarted = false;
	Cook();
	EXPECT_FALSE(HasGauge());
	Get("Grill")->SetStartSpinePercentWithFoodTimer(0.5f, Get("Grill", 0));
	EXPECT_TRUE(HasGauge()) << "a tutorial's food begins half-done";
	GameplayManager::LevelStarted = true;
	ExpectChange("cook", "ready", 2);
}

TEST_F(Cooking, GaugesStandBesideTheirParts) {
	Build("{" + GRILL + "}", TIMES);
	for (int part : {0, 1}) {
		Vector3 offset = Gauge("Grill", part)->GetPosition() - Get("Grill", part)->go_s->GetPosition();
		EXPECT_EQ(offset, Vector3(0, 50, 0));
	}
	Cook();
	Run(4 + 6.2);
	EXPECT_EQ(Gauge("Grill", 0)->GetLocalScale().x, 1);
	Run(0.4);
	EXPECT_GT(Gauge("Grill", 0)->GetLocalScale().x, 1) << "it burns soon";
	GameplayManager::PauseAllMotions(true, false);
	EXPECT_FALSE(HasGauge());
	EXPECT_EQ(Gauge("Grill", 0)->GetLocalScale().x, 1);
}

TEST_F(Cooking, TutorialsSetTheirOwnTimes) {
	Build("{" + GRILL + "}", TIMES);
	Get("Grill")->UpdateTimescaleDurationsFrom_Specific({{.animName = "cook", .playTime = 1}, {.animName = "ready", .playTime = 1, .multi = 1}});
	EXPECT_EQ(log.Count("Only one is allowed"), 1u);
	Cook();
	ExpectChange("cook", "ready", 1);
	ExpectChange("ready", "burnt", 8);
	Get("Grill")->UpdateTimescaleDurationsFrom_Auto();
	Cook();
	ExpectChange("cook", "ready", 4);
}

TEST_F(Cooking, EndlessStepsBurnSooner) {
	GameplayManager::IsEndless = true;
	GameplayManager::DelayingForGameOver = true; // it is lost already, so that burnt food doesn't end it
	GameplayDataManager::Instance()->SetDataFile(REST, DataFileEndless{.rows = {{{.Level = 1, .TimeBurn = 6}}, {{.Level = 2, .TimeBurn = 3}}}});
	GameplayDataManager::Instance()->SetCurrentRows({}, {}, Gameplay::GameplayDataRowEndless{.Level = 1, .TimeBurn = 6});
	ConfigsManager::Instance()->SetRestConfig(REST,
		{.spineTimeScaleItems = {{.itemName = "Grill"}}, .spineTimeScaleItems_Endless = std::vector<SpineTimescaleByItem>{{.itemName = "Grill"}}});
	Build("{" + GRILL + "}", TIMES);
	Cook();
	ExpectChange("cook", "ready", 4);
	ExpectChange("ready", "burnt", 6);

	UseFlashFry(true);
	Cook();
	Run(0.5);
	GameplayManager::CurrentLevel = 2;
	GameplayDataManager::Instance()->SetCurrentRows({}, {}, Gameplay::GameplayDataRowEndless{.Level = 2, .TimeBurn = 3});
	kitchen->OnNextEndlessLevel(false);
	EXPECT_NEAR(GetFill("Grill", 0), 0.25, 0.02);
	ExpectChange("cook", "ready", 1.5f);
	ExpectChange("ready", "burnt", 3);

	Cook();
	Run(2 + 1.5);
	GameplayDataManager::Instance()->SetCurrentRows({}, {}, Gameplay::GameplayDataRowEndless{.Level = 1, .TimeBurn = 6});
	GameplayManager::CurrentLevel = 1;
	kitchen->OnNextEndlessLevel(false);
	ExpectChange("ready", "burnt", 3); // the other half takes longer
}

// What a restaurant's files lack is told by name.
TEST_F(Cooking, WrongTablesSayWhatIsMissing) {
	const std::pair<std::string, std::string> cases[] = {
		{R"([{"configName":"Grill","level":1,"cookTime":4}])",
			"Time config (Map / DB Endless) <= 0 at item: Grill (Data: Grill) | Index: 0 | COOKED | anim key: ready"},
		{R"([{"configName":"Grill","level":2,"cookTime":4,"burnTime":8}])", "Upgrade data is null at item: Grill | Upgrade index: 0"},
		{"[]", "Grill: Can not UpdateCookTime(). Upgrade data (Map) is null at: Grill. Upgrade index: 0"},
	};
	for (const auto& [upgrades, problem] : cases) {
		ConfigsManager::Instance()->SetRestConfig(REST, {.spineTimeScaleItems = {{.itemName = "Grill"}}});
		std::string told;
		try {
			TryBuild("{" + GRILL + "}", upgrades);
		} catch (const Error& error) {
			told = error.what();
		}
		EXPECT_NE((told + log.Text()).find(problem), std::string::npos) << problem << "\n" << told << log.Text();
	}

	Write("Timer.json", R"({"list":[]})");
	EXPECT_THROW(GeneralResourcesManager::Instance()->BuildTimers(kitchen->node, false), Error);
	Write("Timer.json", R"({"list":[{"name":"Oven","rects":[]}]})");
	EXPECT_THROW(GeneralResourcesManager::Instance()->BuildTimers(kitchen->node, false), Error);
}
