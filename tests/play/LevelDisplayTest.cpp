#include "engine/play/ScriptPlayer.h"
#include "engine/sound/Audio.h"
#include "engine/ui/Shadow.h"
#include "engine/values/Format.h"
#include "game/level/GameplayManager.h"
#include "game/level/customers/CustomersManager.h"
#include "game/level/hud/ItemComboEffect.h"
#include "game/level/hud/UIManager.h"
#include "game/rounds/screens/LevelEntrance.h"
#include "game/tutorials/TutorialManager.h"
#include "tests/play/Play.h"

#include <algorithm>

using Gameplay::CustomersManager;
using Gameplay::GameplayManager;
using Gameplay::OrderFoodPanel;

namespace {
	using Areas = std::map<std::string, Rect>;

	// The pictures leave their corners free.
	Rect GetArea(const Node* node) {
		constexpr float CORNER = 8;
		Rect area = node->GetWorldRect();
		return {area.x + CORNER, area.y + CORNER, area.width - 2 * CORNER, area.height - 2 * CORNER};
	}

	void ExpectApart(const Areas& some, const Areas& others) {
		for (const auto& [name, area] : some) {
			for (const auto& [other, place] : others) {
				EXPECT_FALSE(name != other && area.Overlaps(place)) << name << " meets " << other;
			}
		}
	}

	// The whole game, in a level that shows all it can.
	class LevelDisplayTest : public testing::Test {
	protected:
		static void SetUpTestSuite() {
			ScriptPlayer::AddCommand("fill_screen DISHES", "", [](ScriptPlayer::Words words) { return FillScreen(size_t(ScriptPlayer::Number(words, 1))); });
			ScriptPlayer::AddCommand("expect_apart", "", [](ScriptPlayer::Words) { return LookAtAll(); });
			ScriptPlayer::AddCommand("earn", "", [](ScriptPlayer::Words) { return Earn(); });
		}

		static void Play(int width, int height, const std::string& script) {
			EXPECT_EQ(PlayGame("taught\n" + script, {.width = width, .height = height}), 0);
		}

	private:
		// Four guests who want so many dishes each, and every booster.
		static Routine FillScreen(size_t dishes) {
			using Gameplay::TutorialManager;
			TutorialManager::OverrideOrders.assign(8, FoodOrder(dishes, "Burger"));
			CustomersManager::Instance()->OnSetupLevel();
			TutorialManager::OverrideOrders.clear();
			CustomersManager::Instance()->FireAll(false, true);
			for (BOOST_TYPE type : {BOOST_TYPE::COMBO, BOOST_TYPE::HAPPY_HAND}) {
				GameplayManager::Instance()->OnActiveBoosts(type, true);
			}
			Node* buttons = ScriptPlayer::Find("boosts");
			for (Node* button : buttons->GetChildren()) {
				button->SetActive(true);
			}
			co_await Seconds(14);
		}

		static Routine LookAtAll() {
			Areas display;
			for (const char* name : {"goal/frame", "clockIcon", "txtTimer", "condition1", "condition2", "boostHappyHand", "comboCircleFillImage", "pauseButton",
				"menuButton", "boostHappyHourButton", "boostLollipopButton", "boostGroceriesButton"}) {
				Node* part = ScriptPlayer::Find(name);
				EXPECT_TRUE(part) << name;
				if (part) {
					display[name] = GetArea(part);
				}
			}
			Areas orders;
			const std::vector<OrderFoodPanel*> panels = CustomersManager::Instance()->GetCurrentActiveBubbles();
			EXPECT_EQ(panels.size(), 4u);
			for (OrderFoodPanel* panel : panels) {
				orders[panel->GetName()] = GetArea(panel->FatherTransform);
				GameplayManager::Instance()->UI()->PlayEffectComboOnBubble(int(orders.size()) % 3,
					{panel->GetTransformItem(0)->GetPosition().x, panel->GetWorldTop(), 0});
			}
			Areas flames, coins;
			for (Node* effect : ScriptPlayer::Find("comboBubbleEffectCanvas")->GetChildren()) {
				if (effect->IsActive()) {
					Vector3 middle = effect->GetPosition();
					float size = 100 * effect->GetWorldScale().x;
					coins["coins " + std::to_string(coins.size())] = effect->Find("reward")->GetWorldRect();
					flames["flame " + std::to_string(flames.size())] = {middle.x - size / 2, middle.y - size / 2, size, size};
				}
			}
			EXPECT_EQ(flames.size(), 4u);
			ExpectApart(display, display);
			ExpectApart(orders, display);
			ExpectApart(flames, display);
			ExpectApart(flames, orders);
			ExpectApart(coins, orders);
			co_return;
		}

		// The goal is 105.
		static Routine Earn() {
			auto* outline = ScriptPlayer::Find("processBarText")->Get<Outline>();
			auto isCheered = [] { return std::ranges::count(Audio::GetPlayed(), "Sound_Congrat", &PlayedSound::clip); };
			struct Case {
				int coins;
				Color32 outline;
				int cheers;
			};
			const Color32 black = {0, 0, 0, 255}, green = {0x0E, 0x54, 0x04, 255};
			Audio::ClearPlayed();
			for (const Case& one : {Case{20, black, 0}, {100, green, 0}, {105, green, 1}, {120, green, 1}}) {
				GameplayManager::Coin = one.coins;
				GameplayManager::Instance()->UpdateProcessBarText();
				co_await Seconds(0.5);
				EXPECT_EQ(Color32(outline->GetEffectColor()), one.outline) << one.coins;
				EXPECT_EQ(isCheered(), one.cheers) << one.coins;
				EXPECT_EQ(ScriptPlayer::Find("processBarFillGoalVFX") != nullptr, one.cheers > 0) << one.coins;
			}
			EXPECT_GE(outline->GetEffectDistance().x, 4) << "numbers must be read at a glance";
		}
	};
}

TEST_F(LevelDisplayTest, NothingCoversAnythingOnAnyScreen) {
	for (auto [width, height] : {std::pair{2400, 1080}, {1920, 1080}, {1600, 1200}}) {
		for (int dishes = 1; dishes <= 3; dishes++) {
			SCOPED_TRACE(Format("{0} dishes on {1}x{2}", dishes, width, height));
			Play(width, height, Format("level 20 3\nfill_screen {0}\nexpect_apart\n", dishes));
		}
	}
}

TEST_F(LevelDisplayTest, TheGoalIsCheeredOnce) {
	Play(1920, 1080, "level 1 1\nsleep 1\nearn\n");
}

// An order in the weekly event that passes two goals.
TEST_F(LevelDisplayTest, TheBarShowsTheWayToTheNextGoalAfterABigOrder) {
	::Play({"taught\nwait MeatTray 10\nend won 90 20 10 9\nwait btnGreat 10\ntap btnGreat\nwait btnPlay 10", []() -> Routine {
		LevelEntrance{.restaurant = 1, .level = 0, .stage = 0, .kind = LevelKind::Endless}.EnterFromMap();
		co_await Until([] { return GameplayManager::LevelStarted; });
		Node* bar = GameplayManager::Instance()->UI()->GetConfigs().processBarFillRect;
		for (int coins : {280, 20}) { // the steps are 90, 220 and 380
			GameplayManager::Instance()->OnAddCoin(coins);
			GameplayManager::Instance()->UpdateProcessBarText();
			co_await Seconds(1);
		}
		EXPECT_EQ(GameplayManager::Instance()->UI()->GetProcessBarText(), "300/380");
		EXPECT_NEAR(bar->GetSize().x, 316 * 300 / 380., 2) << "316 is full";
	}});
}
