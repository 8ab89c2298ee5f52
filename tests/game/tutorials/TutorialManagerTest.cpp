#include "game/tutorials/TutorialManager.h"

#include "engine/ui/Pointer.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/level/APIManager.h"
#include "game/level/hud/UIMenuParams.h"
#include "game/tutorials/UIFocusHelper.h"
#include "tests/game/level/SmallCounter.h"

namespace {
	// A restaurant whose first level has a lesson.
	class Lessons : public SmallCounter {
	protected:
		void SetUp() override {
			SmallCounter::SetUp();
			Template::Make("Prefabs/UIFocusHelper");
			Canvas::FitAll();
			GameplayConfig config = Gameplay::ConfigsManager::Instance()->GetRestConfig(REST);
			config.tutorialLevels = {{1, 1}};
			Gameplay::ConfigsManager::Instance()->SetRestConfig(REST, config);
			Load({"mina", "bruno", "rosa"}, 3);
		}

		// Each step puts guests to the place of its own number, so that the test can see which one was the last.
		void Begin(std::vector<std::string> steps, const std::string& bubbles = R"({"id": "hi"})") {
			for (size_t i = 0; i < steps.size(); i++) {
				steps[i] = Format(R"({{"forceCusPosIndex": true, "forceCusPosIndexValue": {0}, {1}}})", int(i), steps[i]);
			}
			BeginWith(R"({"steps": [{"level": 1, "stage": 1, "steps": [)" + Strings::Join(steps, ", ") + R"(]}], "bubbles": [)" + bubbles + "]}");
		}
		void BeginWith(const std::string& file) {
			Write("Tutorials.json", file);
			TutorialManager::Dispose();
			model->tutorial->SetInt("gameplay_5_1_1", 0);
			GameplayManager::LevelStarted = false;
			TutorialManager::OnSetupLevel();
			Start(std::vector(6, FoodOrder{"Burger"}));
		}
		static int LastStep() { return TutorialManager::ForcePosCusIndex; }
		bool IsKnown() { return Gameplay::APIManager::IsFinishedTutorial(TutorialEvent::None, -1, -1, -1); }
		int CountGuests() { return customers()->GetActiveCount(); }
	};

	constexpr const char* FIRST_GUEST = R"("trigger": "SetupLevel", "startWithOneCustomer": true, "startWithOneCustomerNumber": 1, "notCallNewCustomer": true,
		"disableInteractions": true, "pauseFoodBubbleAfterActive": 1)";
	constexpr const char* WAIT_FOR_ORDER = R"("trigger": "FoodBubbleShowed", "foodBubbleShowCount": 1, "notCallNewCustomer": true, "disableInteractions": true)";
	constexpr const char* END = R"("trigger": "OnAfterServe", "callOutCustomers": true, "pauseFoodBubbleAfterActive": 2, "finishTutorial": true)";
}

TEST_F(Lessons, HoldTheLevelUntilTheFirstGuestIsServed) {
	Begin({FIRST_GUEST, WAIT_FOR_ORDER, END});
	EXPECT_EQ(LastStep(), 0);
	Run(30);
	EXPECT_EQ(CountGuests(), 1);
	EXPECT_EQ(LastStep(), 1);
	auto waiting = customers()->GetCurrentActiveBubbles();
	ASSERT_EQ(waiting.size(), 1u);
	EXPECT_EQ(waiting[0]->GetBarFillAmount(), 1) << "as patient as at the beginning";
	EXPECT_FALSE(IsKnown());
	Serve("Burger");
	TutorialManager::OnAfterServe("Burger");
	EXPECT_TRUE(IsKnown());
	EXPECT_FALSE(TutorialManager::HasTutorial);
	Run(6);
	EXPECT_GT(CountGuests(), 1);
	EXPECT_LT(customers()->GetCurrentActiveBubbles().at(0)->GetBarFillAmount(), 1);
}

TEST_F(Lessons, WaitForTheRightEvent) {
	const std::string any = R"("trigger": "StartGameplay")";
	auto serve = [](const char* dish) { return [dish] { TutorialManager::OnAfterServe(dish); }; };
	auto order = [] { TutorialManager::OnShowedFoodBubble({}, 0); };
	const struct {
		const char* what;
		std::string step;
		std::vector<std::function<void()>> events;
		int last;
	} cases[] = {
		{"any dish", R"("trigger": "OnAfterServe", "onAfterServeName": " ")", {serve("Burger")}, 1},
		{"another dish", R"("trigger": "OnAfterServe", "onAfterServeName": "Coffee")", {serve("Burger")}, 0},
		{"that dish", R"("trigger": "OnAfterServe", "onAfterServeName": "Coffee")", {serve("Burger"), serve("Coffee")}, 1},
		{"the second order", R"("trigger": "FoodBubbleShowed", "foodBubbleShowCount": 2)", {order, order}, 1},
		{"an order that came before", R"("trigger": "FoodBubbleShowed", "foodBubbleShowCount": 1)", {serve("Burger"), TutorialManager::OnStartGameplay}, 0},
		{"ready food", R"("trigger": "ChangedStateCooked")", {TutorialManager::OnChangedStateCooked}, 1},
	};
	for (const auto& one : cases) {
		Begin({R"("trigger": "SetupLevel")", one.step});
		for (const auto& event : one.events) {
			event();
		}
		EXPECT_EQ(LastStep(), one.last) << one.what;
	}

	// The player has taken so long that the food is ready before the lesson waits for it.
	Begin({R"("trigger": "SetupLevel")", R"("trigger": "OnClickFocus")", R"("trigger": "ChangedStateCooked")"});
	TutorialManager::OnChangedStateCooked();
	EXPECT_EQ(LastStep(), 0);
	TutorialManager::OnClickFocus();
	EXPECT_EQ(LastStep(), 2);
}

TEST_F(Lessons, ThatAreBrokenLetTheLevelGoOn) {
	const std::string steps = std::string(R"({"steps": [{"level": 1, "stage": 1, "steps": [{)") + FIRST_GUEST + "}, {" + WAIT_FOR_ORDER;
	const std::pair<const char*, std::string> cases[] = {
		{"cut in half", steps},
		{"of another level", R"({"steps": [{"level": 2, "stage": 1, "steps": [{"trigger": "SetupLevel"}]}], "bubbles": [{"id": "hi"}]})"},
		{"without steps", R"({"steps": [{"level": 1, "stage": 1}], "bubbles": [{"id": "hi"}]})"},
		{"without its bubble", steps + R"(, "showBubbleID": "ho"}]}], "bubbles": [{"id": "hi"}]})"},
		{"that points at nothing", steps + R"(, "showBubbleID": "hi"}]}], "bubbles": [{"id": "hi", "focuses": [{"itemName": "Oven", "offset": {"x": 0}, "size": {"x": 9}}]}]})"},
		{"that places nothing", steps + R"(, "alreadyItems": [{"itemName": "Oven", "parts": [{"name": "hot"}]}]}]}], "bubbles": [{"id": "hi"}]})"},
	};
	for (const auto& [what, file] : cases) {
		size_t errors = log.Count("A lesson can't go on: ");
		BeginWith(file);
		Run(8);
		EXPECT_EQ(log.Count("A lesson can't go on: "), errors + 1) << what;
		EXPECT_FALSE(TutorialManager::HasTutorial) << what;
		EXPECT_TRUE(IsKnown()) << what << ": or the next start leads into it again";
		EXPECT_EQ(CountGuests(), 3) << what;
		EXPECT_TRUE(GameplayHierachyManager::Instance()->graphicRaycaster->IsEnabled()) << what;
		EXPECT_FALSE(UIFocusHelper::IsActiveFocus()) << what;
		EXPECT_LT(customers()->GetCurrentActiveBubbles().at(0)->GetBarFillAmount(), 1) << what;
	}
	EXPECT_GT(log.Count(TutorialManager::Filepath(REST)), 0u) << "the log names the file";
}

TEST_F(Lessons, GiveWayToWhoeverTapsInVain) {
	Begin({FIRST_GUEST, WAIT_FOR_ORDER, END});
	Run(3);
	for (int touch = 0; touch < 30; touch++) {
		Pointer::onDown.Raise({});
		Run(0.1);
	}
	EXPECT_TRUE(TutorialManager::HasTutorial) << "something may be cooking";
	Run(5);
	Pointer::onDown.Raise({});
	Run(5);
	EXPECT_FALSE(TutorialManager::HasTutorial);
	EXPECT_TRUE(IsKnown());
	EXPECT_GT(CountGuests(), 1);
}

// Otherwise they would fill the counter at once for the rest of the level.
TEST_F(Lessons, ThatHurryTheGuestsLetThemTakeTheirTimeAgain) {
	const std::function<void()> ends[] = {TutorialManager::GiveUp, [this] {
		Serve("Burger");
		TutorialManager::OnAfterServe("Burger");
	}};
	for (const auto& end : ends) {
		Begin({std::string(FIRST_GUEST) + R"(, "fastCustomersGoTime": 1)", WAIT_FOR_ORDER, std::string(END) + R"(, "fastCustomersGoTime": 2)"});
		Run(5);
		ASSERT_EQ(LastStep(), 1);
		end();
		ASSERT_FALSE(TutorialManager::HasTutorial);
		Run(0.5);
		EXPECT_LT(CountGuests(), 3);
		Run(5);
		EXPECT_EQ(CountGuests(), 3);
	}
}

TEST_F(Lessons, GoOnOnceTheRecipesArePutAway) {
	Begin({R"("trigger": "SetupLevel")", R"("trigger": "CloseMenu")"});
	auto touch = [](PointerPhase phase) {
		Pointer::Send(1, phase, {});
		Pointer::Step();
	};
	touch(PointerPhase::Down);
	Node* card = Node::Create("MenuEmpty", Node::Create("Screen"));
	card->Add<Gameplay::UIMenuParams>();
	Run(0.5);
	EXPECT_EQ(LastStep(), 0);
	card->SetActive(false);
	EXPECT_EQ(LastStep(), 1) << "another finger may stay on the screen";
	touch(PointerPhase::Up);
}

// Coins, dishes and likes have no offer to go on.
TEST_F(Lessons, OfferToGoOnOnlyWhereTheLevelsGoalHasAnOffer) {
	using Goal = MODE_GAMEPLAY;
	const struct {
		Goal goal, asked, offered;
	} cases[] = {
		{Goal::COIN, Goal::COIN, Goal::NONE},
		{Goal::SERVED_FOOD, Goal::SERVED_FOOD, Goal::NONE},
		{Goal::LIKE, Goal::LIKE, Goal::NONE},
		{Goal::COIN, Goal::NO_BURNT, Goal::NONE},
		{Goal::NO_BURNT, Goal::NO_BURNT, Goal::NO_BURNT},
		{Goal::TIME, Goal::AUTO_SELECT_TIME_OR_RUSH_HOUR, Goal::TIME},
		{Goal::COIN, Goal::AUTO_SELECT_TIME_OR_RUSH_HOUR, Goal::RUSH_HOUR},
	};
	for (const auto& one : cases) {
		SCOPED_TRACE(Format("{0} in a level for {1}", NameOf(one.asked), NameOf(one.goal)));
		int code = 1;
		while (!Gameplay::ConfigsManager::Instance()->IsGamePlayMode(one.goal, code)) {
			ASSERT_LT(++code, 100);
		}
		Begin({R"("trigger": "SetupLevel")", Format(R"("trigger": "OnAfterServe", "openWarningPopup": "{0}")", NameOf(one.asked))});
		Start({{"Burger"}}, code);
		session()->CurrentWarningPopupType = Goal::NONE;
		TutorialManager::OnAfterServe("Burger");
		EXPECT_EQ(LastStep(), 1);
		EXPECT_EQ(session()->CurrentWarningPopupType, one.offered);
		EXPECT_EQ(IsLevelHeld(), one.offered != Goal::NONE);
	}
}

TEST_F(Lessons, EndWithTheLevel) {
	Begin({R"("trigger": "SetupLevel")", R"("trigger": "OnClickFocus")"});
	TutorialManager::OnQuitGameplay();
	EXPECT_FALSE(TutorialManager::HasTutorial);
	EXPECT_FALSE(IsKnown()) << "it comes again";
	Begin({R"("trigger": "SetupLevel")", R"("trigger": "OnClickFocus")"});
	TutorialManager::OnLevelCompleted();
	EXPECT_TRUE(IsKnown());
	Begin({R"("trigger": "SetupLevel")", R"("trigger": "ShowAdsButton")"});
	TutorialManager::OnLevelCompleted();
	TutorialManager::OnShowedCompletedPopup(true, true);
	EXPECT_EQ(LastStep(), 1) << "one about the result goes on";
}
