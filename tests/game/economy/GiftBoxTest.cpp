#include "engine/drawing/Painter.h"
#include "engine/ui/Image.h"
#include "game/data/BOOST_TYPE.h"
#include "game/data/DataRestaurant.h"
#include "game/economy/UIUtils.Rewards.h"
#include "game/economy/screens/RewardItem.h"
#include "game/ui/effects/Route.h"
#include "game/ui/effects/RouteController.h"
#include "tests/game/economy/WalletPopups.h"

#include <algorithm>
#include <set>

namespace {
	// Boxes as players get them, from their first jump to the last reward in the top bar.
	class GiftBoxTest : public WalletPopups {
	protected:
		void SetUp() override {
			WalletPopups::SetUp();
			routes = Template::Make("Prefabs/RouteController");
		}

		static GameRewards Gems(int count) { return {{{.type = REWARD_TYPE::GEM, .quantity = count}}}; }
		GameRewardController* Give(GameRewards rewards, Action<> onClaimed = {}) {
			return UIUtils::CreateGiftBox({.gameRewards = std::move(rewards), .onClaimCb = std::move(onClaimed)});
		}
		// Frames until it can be claimed; -1: never.
		int WaitForButton() {
			for (int frame = 0; frame < 300; frame++) {
				if (popups.Find("btnClaim")) {
					return frame;
				}
				popups.Step();
			}
			return -1;
		}
		void Claim() {
			EXPECT_GE(WaitForButton(), 0);
			popups.Wait(0.4);
			EXPECT_TRUE(popups.Tap("btnClaim"));
		}
		std::vector<RewardItem*> GetCells() {
			std::vector<RewardItem*> cells;
			for (Node* cell : popups.Find("groupReward")->GetChildren()) {
				cells.push_back(cell->Get<RewardItem>());
			}
			return cells;
		}

		Node* routes = nullptr;
		int claimed = 0;
		Action<> claim{[this] { claimed++; }};
	};
}

TEST_F(GiftBoxTest, IsOwnedAtOnceAndSeenInTheTopBarWhenItArrives) {
	Give(Gems(10), claim);
	EXPECT_EQ(wallet->GetGems(), 10);
	EXPECT_LT(WaitForButton(), 120) << "nobody waits for a gift";
	EXPECT_EQ(GetShown(), "") << "the dark is for the gift alone";
	EXPECT_EQ(Read("txtGem"), "0");
	Claim();
	int frames = 0;
	for (; Read("txtGem") == "0" && frames < 300; frames++) {
		popups.Step();
	}
	EXPECT_LT(frames, 130);
	EXPECT_EQ(GetShown(), "txtCoin txtGem imgAllBoosts ");
	EXPECT_EQ(claimed, 0);
	popups.Wait(0.7);
	EXPECT_EQ(claimed, 1);
	EXPECT_EQ(Read("txtGem"), "10");
	EXPECT_FALSE(UIUtils::AnyGiftBoxActive());
	EXPECT_EQ(GetShown(), "txtNumHeart txtCoin txtGem addGemIcon ");
	popups.Wait(2);
	EXPECT_EQ(claimed, 1);
	EXPECT_EQ(wallet->GetGems(), 10);
	EXPECT_EQ(log.Text(), "");
}

TEST_F(GiftBoxTest, OpensForOthersWhoShowItsRewards) {
	for (bool isChest : {false, true}) {
		std::string told;
		GameRewardController* box = isChest ? UIUtils::CreateChest({.gameRewards = Gems(10)}) : Give(Gems(10));
		popups.Step();
		box->ShowItemReward([&told] { told += "rewards "; }, [&told] { told += "open"; });
		popups.Wait(0.1);
		EXPECT_EQ(told, "");
		popups.Wait(4);
		EXPECT_EQ(told, "rewards open");
		EXPECT_FALSE(popups.Find("btnClaim")) << "its own rewards stayed inside";
		UIUtils::ClearAllGiftBox();
		popups.Step();
	}
}

// The marks of those who give it, and what is in it, must reach the disk together: in each frame the game may be killed.
TEST_F(GiftBoxTest, AGameKilledInAnyFrameHasEachRewardOnce) {
	manager->GetDataRes(1)->SetUnlockState(1);
	std::vector<std::string> states;
	auto journal = Files::ReadBytes(folder / "preferences.db-wal");
	auto keepState = [&] {
		Preferences::Commit();
		if (auto now = Files::ReadBytes(folder / "preferences.db-wal"); now != std::exchange(journal, now)) {
			states.push_back(folder / ("killed" + std::to_string(states.size())));
			Files::MakeFolder(states.back());
			Files::Copy(folder / "preferences.db", states.back() + "/preferences.db");
			Files::Write(states.back() + "/preferences.db-wal", now);
		}
	};
	auto give = [&](const char* mark, GameRewards rewards, Action<> next) {
		model->common->SetInt(mark, 1);
		Give(std::move(rewards), std::move(next));
	};
	give("first", {{{.type = REWARD_TYPE::GEM, .quantity = 10}, {.type = REWARD_TYPE::COIN, .quantity = 250, .resId = 1}}}, Action<>([&] {
		give("second", {{{.type = REWARD_TYPE::GEM, .quantity = 7}, {.type = REWARD_TYPE::TELFON, .quantity = 2}}}, claim);
	}));
	for (int frame = 0; claimed == 0 && frame < 900; frame++) {
		popups.Step();
		keepState();
		if (Node* button = popups.Find("btnClaim")) {
			button->Get<Button>()->Click();
		}
	}
	ASSERT_EQ(claimed, 1);

	std::set<std::string> seen;
	for (const std::string& state : states) {
		Scenes::Clear();
		Preferences::Close();
		Preferences::Open(state);
		Start();
		DataCurrency* kept = DataManager::GetDataCurrency();
		seen.insert(std::to_string(model->common->GetInt("first")) + std::to_string(model->common->GetInt("second")) + ": " + std::to_string(kept->GetGems()) +
			" gems, " + std::to_string(manager->GetRestaurantCoins(1)) + " coins, " + std::to_string(kept->GetBooster(BOOST_TYPE::TEFLON)) + " pans");
	}
	EXPECT_EQ(seen, (std::set<std::string>{"10: 10 gems, 250 coins, 1 pans", "11: 17 gems, 250 coins, 3 pans"}));
}

TEST_F(GiftBoxTest, HasACellForEachThing) {
	const struct {
		GameRewards rewards;
		const char* cells;
	} cases[] = {
		{{{{.quantity = 0, .key = 2, .star = 1}}}, "23:+1 11:+2 "},
		{{{{.quantity = 250}, {.type = REWARD_TYPE::DECORATE, .quantity = 1}, {.type = REWARD_TYPE::HEART, .quantity = 900}}}, "0:250 8:15m "},
		{{{{.type = REWARD_TYPE::RESTAURANT, .resId = 5}, {.type = REWARD_TYPE::UPGRADE_FULL_ITEM, .quantity = 1}, {.type = REWARD_TYPE::LOLLIPOP, .quantity = 3}}},
			"-1: 14: 5:x3 "},
	};
	for (const auto& one : cases) {
		Give(one.rewards)->SetActiveTextResName(false);
		std::string cells;
		for (RewardItem* cell : GetCells()) {
			cells += std::to_string(int(cell->rewardType)) + ":" + (cell->txtRewards->node->IsActive() ? cell->txtRewards->GetText() : "") + " ";
		}
		EXPECT_EQ(cells, one.cells);
		Claim();
		popups.Wait(3.5);
		EXPECT_FALSE(UIUtils::AnyGiftBoxActive());
	}
	UIUtils::CreateGiftBoxIAP({.gameRewards = {{{.type = REWARD_TYPE::GEM, .quantity = 5, .star = 3}}}});
	EXPECT_EQ(GetCells().size(), 1u) << "stars aren't for sale";
	EXPECT_EQ(wallet->GetGems(), 5);
}

TEST_F(GiftBoxTest, AllRewardsStandOnAnyScreen) {
	for (Vector2 screen : {Vector2(1920, 1080), Vector2(2048, 1536)}) {
		Painter::Resize(int(screen.x), int(screen.y));
		popups.Step(2);
		for (size_t count : {1, 8, 9, 17}) {
			Give({std::vector<GameRewardItem>(count, {.type = REWARD_TYPE::GEM, .quantity = 1})});
			WaitForButton();
			popups.Wait(0.4);
			std::set<float> rows;
			for (RewardItem* cell : GetCells()) {
				rows.insert(std::round(cell->node->GetPosition().y));
				Rect place = cell->node->GetWorldRect();
				EXPECT_LT(std::max(-place.Min().x, place.Max().x), UICamera::GetView().width / 2) << count << " on " << screen.x;
			}
			EXPECT_EQ(rows.size(), count > 8 ? 2u : 1u) << count;
			UIUtils::ClearAllGiftBox();
			popups.Step();
		}
	}
}

TEST_F(GiftBoxTest, AnEmptyOneClosesByItselfAndCallsBack) {
	for (GameRewards rewards : {GameRewards(), GameRewards{{{.type = REWARD_TYPE::DECORATE, .quantity = 1}, {.type = REWARD_TYPE::GEM}}}}) {
		claimed = 0;
		EXPECT_TRUE(Give(rewards, claim));
		EXPECT_EQ(claimed, 0) << "its maker doesn't know it yet";
		popups.Step(3);
		EXPECT_EQ(claimed, 1);
		EXPECT_FALSE(UIUtils::AnyGiftBoxActive());
		EXPECT_EQ(GetShown(), "txtNumHeart txtCoin txtGem addGemIcon ");
	}
}

TEST_F(GiftBoxTest, CanBeTakenAwayAtAnyMoment) {
	UITopbarManager::ShowTopBarGem();
	int gems = 0;
	for (double seconds = 0; seconds < 4.5; seconds += 0.23) {
		Give(Gems(10), claim);
		gems += 10;
		for (double waited = 0; waited < seconds; waited += 0.1) {
			popups.Wait(0.1);
			popups.Tap("btnClaim");
		}
		bool isOver = claimed > 0;
		UIUtils::ClearAllGiftBox();
		EXPECT_FALSE(UIUtils::AnyGiftBoxActive());
		EXPECT_EQ(GetShown(), "txtGem ") << seconds;
		popups.Wait(2);
		EXPECT_EQ(claimed > 0, isOver) << seconds;
		EXPECT_EQ(routes->FindBelow("flights")->GetChildCount(), 0u) << seconds;
		EXPECT_EQ(wallet->GetGems(), gems);
	}
	EXPECT_GT(claimed, 0);
	EXPECT_EQ(log.Text(), "");
}

// Other progress may come from the server in just that frame.
TEST_F(GiftBoxTest, CanBeTakenAwayAsTheTopBarComesForIt) {
	int frames = 0;
	Give(Gems(10));
	Claim();
	for (; popups.Find("headerObject"); frames++) {
		popups.Step();
	}
	popups.Wait(2);
	Give(Gems(10));
	Claim();
	popups.Step(frames - 1);
	EXPECT_TRUE(popups.Find("headerObject"));
	UIUtils::ClearAllGiftBox();
	popups.Step();
	EXPECT_EQ(log.Text(), "");
}

TEST_F(GiftBoxTest, LeavesTheTopBarToAPopupThatHasOpenedMeanwhile) {
	Give(Gems(10));
	PopupManager::OpenPopupWindows(UIConstants::UIBuyHeart);
	UIUtils::ClearAllGiftBox();
	EXPECT_EQ(GetShown(), "txtNumHeart txtGem ");
	PopupManager::GetActiveUIPopup(UIConstants::UIBuyHeart)->OnClickBtnClose();
	EXPECT_EQ(GetShown(), "txtNumHeart txtCoin txtGem addGemIcon ");
}

TEST_F(GiftBoxTest, OpensOverALevelThatStandsStill) {
	Node* level = Node::Create("level");
	auto* owner = level->Add<Image>();
	level->SetHeld(true);
	UIUtils::CreateGiftBoxIAP({.gameRewards = Gems(3), .onClaimCb = {owner, claim}}, GiftBoxType::Type2, Nim::Tools::RouteSetup{.origin = {300, -200}});
	Claim();
	popups.Wait(3);
	EXPECT_EQ(claimed, 1);
	EXPECT_TRUE(level->IsHeld());
}

TEST_F(GiftBoxTest, CanBeMadeEarlierAndWait) {
	UIUtils::CreateGiftBoxNoneActive({.gameRewards = Gems(4), .onClaimCb = claim});
	popups.Wait(2);
	EXPECT_EQ(popups.Find("canvasContent"), nullptr);
	EXPECT_EQ(wallet->GetGems(), 0);
	UIUtils::PlayGiftBox();
	UIUtils::PlayGiftBox();
	EXPECT_EQ(wallet->GetGems(), 4);
	Claim();
	popups.Wait(3);
	EXPECT_EQ(claimed, 1);
	EXPECT_EQ(GetShown(), "txtNumHeart txtCoin txtGem addGemIcon ") << "the bar took the gift's look once";
}

TEST_F(GiftBoxTest, AChestTellsWhenItCanBeTakenAndTakesOneTap) {
	int shown = 0;
	GameRewardController* chest = UIUtils::CreateChest({.gameRewards = Gems(2), .onClaimCb = claim}, ChestType::Special);
	chest->SetOnShowClaimButton([&] { shown++; });
	chest->OnClaimDone();
	EXPECT_FALSE(chest->IsClaim()) << "it isn't open yet";
	WaitForButton();
	EXPECT_EQ(shown, 1);
	EXPECT_FALSE(popups.Find("chestReward"));
	EXPECT_TRUE(popups.Find("iconLuckyBox")) << "it stays open";
	chest->OnClaimDone();
	chest->OnClaimDone();
	EXPECT_TRUE(chest->IsClaim());
	popups.Wait(3);
	EXPECT_EQ(claimed, 1);
	EXPECT_EQ(shown, 1);
	EXPECT_EQ(log.Text(), "");
}
