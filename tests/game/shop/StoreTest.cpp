#include "engine/device/Device.h"
#include "game/data/BOOST_TYPE.h"
#include "game/data/DataRestaurant.h"
#include "game/data/TableBooster.h"
#include "game/economy/UIUtils.Packs.h"
#include "game/economy/UIUtils.Rewards.h"
#include "game/shop/TableBundle.h"
#include "game/shop/TableFakeIAP.h"
#include "game/shop/screens/BundleBase.h"
#include "game/shop/screens/PurchaseUnicornController.h"
#include "game/shop/screens/StoreController.h"
#include "game/tutorials/TutorialMapManager.h"
#include "game/ui/ways/UIUtils.Shop.h"
#include "tests/game/economy/WalletPopups.h"

namespace {
	// The shop as players see it. It has six packs of gems and four bundles, of which the last ones are empty.
	class StoreTest : public WalletPopups {
	protected:
		void SetUp() override {
			WalletPopups::SetUp();
			Device::SetAnswer("HasNetwork", true);
			for (const char* path : {UIConstants::UIStore, UIConstants::UIBuyFeedBack, UIConstants::UIPurchaseUnicorn, UIConstants::UINewRewardIAP}) {
				popups.Use(path);
			}
			manager->GetDataRes(1)->SetUnlockState(1);
			std::string gems;
			for (int quantity : {10, 15, 20, 25, 30, 0}) {
				gems += (gems.empty() ? "" : ",") + MakePack(quantity);
			}
			Use<TableIAP>("{\"datas\":[" + gems + "]}");
			std::string bundles;
			for (int quantity : {1, 2, 3, 0}) {
				bundles += (bundles.empty() ? "" : ",") + ("{\"name\":\"Bundle\",\"dataCfg\":[" + MakePack(quantity) + "]}");
			}
			Use<TableBundle>("{\"datas\":[{\"name\":\"none\"},{\"type\":1}," + bundles + "]}");
			Use<TableBooster>(R"({"datas":[{"type":1,"unlockRes":1,"costX3":54,"rewards":3},{"type":2,"unlockRes":5,"unlockLvl":2,"costX3":54,"rewards":3},{"type":3,"hide":1,"unlockRes":5,"unlockLvl":2}]})");
			common->rotationalSales = 30;
			common->rotationalTime = 3600;
		}

		template <class Table>
		static void Use(const std::string& json) {
			GameConfigManager::Instance()->Set(Table::Parse({json, "test"}));
		}
		static std::string MakePack(int gems) { return R"({"rewards":{"config":[{"type":1,"quantity":)" + std::to_string(gems) + "}]}}"; }

		StoreController* Open(STORE_TYPE tab = STORE_TYPE::BUNDLE) {
			UIUtils::OpenStoreTab(1, tab, [this] { closed++; });
			popups.Wait(0.5);
			return StoreController::Instance();
		}
		// The labels of that name that can be seen, from left to right.
		std::string List(const char* label) {
			std::string texts;
			popups.Find("UIStore")->ForEach([&](Node* node) {
				if (node->name == label && node->IsActiveInTree()) {
					texts += node->Get<Text>()->GetText() + " ";
				}
			});
			return texts;
		}

		int closed = 0;
	};
}

TEST_F(StoreTest, GoodsComeInTurnAndLeaveBeforeTheShopCloses) {
	UIUtils::OpenStoreTab(1, STORE_TYPE::IAP);
	std::vector<Node*> packs;
	popups.Find("iapController")->ForEach([&](Node* node) {
		if (node->name == "iapItem") {
			packs.push_back(node->Find("root"));
		}
	});
	ASSERT_EQ(packs.size(), 5u) << "an empty one is left out";
	std::vector<int> frames(5, -1);
	for (int frame = 0; frame < 12; frame++) {
		for (size_t i = 0; i < packs.size(); i++) {
			frames[i] = frames[i] < 0 && packs[i]->IsActive() ? frame : frames[i];
		}
		popups.Step();
	}
	for (size_t i = 0; i < packs.size(); i++) {
		EXPECT_NEAR((frames[i] - frames[0]) / 60.0, 0.025 * i, 0.018) << i;
	}
	StoreController::Instance()->OnClickBtnClose();
	popups.Wait(1);

	for (auto [tab, seconds] : {std::pair(STORE_TYPE::IAP, 0.4), {STORE_TYPE::BUNDLE, 0.5}, {STORE_TYPE::BOOSTER, 0.56}}) {
		closed = 0;
		StoreController* store = Open(tab);
		EXPECT_EQ(GetShown(), "txtGem ");
		store->OnClickBtnClose();
		store->OnClickBtnClose();
		EXPECT_EQ(GetShown(), "txtNumHeart txtCoin txtGem addGemIcon ") << "one step back, not two";
		popups.Wait(seconds - 0.04);
		EXPECT_EQ(closed, 0);
		popups.Wait(0.08);
		EXPECT_EQ(closed, 1);
		EXPECT_TRUE(PopupManager::IsNoActivePopup());
	}
}

TEST_F(StoreTest, AnOpenOneTurnsToTheTabAndAClosingOneMakesRoom) {
	StoreController* first = Open();
	UIUtils::OpenStoreTab(1, STORE_TYPE::BOOSTER, [this] { closed += 10; });
	EXPECT_EQ(closed, 10);
	EXPECT_EQ(StoreController::Instance(), first);
	EXPECT_TRUE(popups.Find("boosterController"));
	first->OnClickBtnClose();
	popups.Step(3);
	EXPECT_FALSE(StoreController::Instance());
	StoreController* second = Open(STORE_TYPE::IAP);
	EXPECT_EQ(closed, 11);
	EXPECT_TRUE(second && second != first);
	popups.Wait(1);
	EXPECT_EQ(StoreController::Instance(), second) << "it has nothing to do with the first one's end";
	EXPECT_EQ(log.Text(), "");
}

TEST_F(StoreTest, AFingerTurnsTheTabsWhereNothingScrolls) {
	Open(STORE_TYPE::IAP);
	const struct {
		float way, y; // over the goods, or below them
		const char* tab;
	} cases[] = {{500, -530, "iapController"}, {-500, -100, "bundleController"}, {-500, -530, "boosterController"}, {-500, -100, "boosterController"},
		{500, -100, "bundleController"}};
	for (const auto& one : cases) {
		popups.Drag({-one.way / 2, one.y}, {one.way / 2, one.y}, 6);
		popups.Lift();
		EXPECT_TRUE(popups.Find(one.tab)) << one.tab;
		popups.Wait(0.4);
	}
	popups.Drag({0, -530}, {60, 200}, 6);
	popups.Lift();
	EXPECT_TRUE(popups.Find("bundleController")) << "that was upwards";
}

TEST_F(StoreTest, ShowsSomeBundlesAndTheWayToAll) {
	Open();
	EXPECT_EQ(List("txtName"), "Bundle Bundle ");
	EXPECT_EQ(List("txtReward"), "10 15 20 ");
	EXPECT_TRUE(popups.Tap("btnMore"));
	popups.Wait(0.5);
	EXPECT_EQ(List("txtName"), "Bundle Bundle Bundle ");
	EXPECT_EQ(List("txtReward"), "10 15 20 25 30 ");
	EXPECT_FALSE(popups.Find("btnMore"));
}

TEST_F(StoreTest, HasSimplerCardsForBundlesThatSellAsWell) {
	StoreController* store = Open();
	BundleItemCfg row = *Json::Read<BundleItemCfg>(R"({"name":"Snack","dataCfg":[{"rewards":{"config":[{"type":1,"quantity":7},{"type":3,"quantity":2}]}},
		{"rewards":{"config":[{"type":1,"quantity":9}]}}]})");
	auto make = [&](const std::string& text) {
		auto* card = popups.Make(text)->Get<BundleBase>();
		card->Init(row, store);
		card->UpdateUI();
		popups.Step();
		return card->node;
	};
	Node* simple = make("simple +Animator +BundleNormalItem root=@root rewardItems=[@gem @pan @heart]\n\troot\n\ttxtName +Text\n\tbtnBuy +Image +Button\n"
		"\tgem = Common/BundleSlot\n\t\t+RewardItem rewardType=1\n\tpan = Common/BundleSlot\n\t\t+RewardItem rewardType=3\n\theart = Common/BundleSlot\n\t\t+RewardItem rewardType=8\n");
	auto read = [](Node* card, const char* label) { return card->FindBelow(label)->Get<Text>()->GetText(); };
	EXPECT_EQ(read(simple, "txtName") + " " + read(simple->Find("gem"), "txtRewards") + " " + read(simple->Find("pan"), "txtRewards"), "Snack 7 x2");
	EXPECT_FALSE(simple->Find("heart")->IsActive());
	simple->Find("btnBuy")->Get<Button>()->Click();
	EXPECT_EQ(wallet->GetGems(), 7);
	UIUtils::ClearAllGiftBox();

	Node* pair = make("pair +BundleSpecialItem root=@root iapItems=[@first @second @third]\n\troot\n\tfirst = Common/GemPack\n\tsecond = Common/GemPack\n\tthird = Common/GemPack\n");
	EXPECT_FALSE(pair->Find("third")->IsActive());
	pair->Find("second")->FindBelow("btnBuy")->Get<Button>()->Click();
	EXPECT_EQ(wallet->GetGems(), 16);
}

TEST_F(StoreTest, GivesAPackForEachTapButNothingOffline) {
	Open(STORE_TYPE::IAP);
	Device::SetAnswer("HasNetwork", false);
	EXPECT_TRUE(popups.Tap("btnBuy"));
	EXPECT_EQ(wallet->GetGems(), 0);
	EXPECT_TRUE(popups.Tap("btnYes")) << "the player is told";
	Device::SetAnswer("HasNetwork", true);
	for (int gems : {10, 20}) {
		EXPECT_TRUE(popups.Tap("btnBuy"));
		EXPECT_EQ(wallet->GetGems(), gems);
		UIUtils::ClearAllGiftBox();
		popups.Step();
	}
}

TEST_F(StoreTest, GivesNothingOnceItCloses) {
	for (STORE_TYPE tab : {STORE_TYPE::IAP, STORE_TYPE::BUNDLE}) {
		Open(tab)->OnClickBtnClose();
		EXPECT_FALSE(popups.Tap("btnBuy"));
		popups.Wait(1);
	}
	EXPECT_FALSE(UIUtils::AnyGiftBoxActive());
}

TEST_F(StoreTest, TakesNoGemsForNothing) {
	Use<TableBooster>(R"({"datas":[{"type":1,"unlockRes":1,"costX3":54},{"type":57,"unlockRes":1,"costX3":54,"rewards":3},
		{"type":2,"unlockRes":1,"costX3":54,"rewards":3}]})");
	Open(STORE_TYPE::BOOSTER);
	EXPECT_EQ(List("txtReward"), "x3 ") << "one of no number, and one of a newer game";
}

TEST_F(StoreTest, SellsBoostersAtTheirPriceOfTheDay) {
	wallet->SetBooster(BOOST_TYPE::TEFLON, 1);
	const struct {
		int gems, boosters, gemsLeft;
	} cases[] = {{36, 1, 36}, {37, 4, 0}};
	for (const auto& one : cases) {
		wallet->SetGem(one.gems);
		Open(STORE_TYPE::BOOSTER);
		EXPECT_EQ(List("txtPrice"), "37 ") << "54, and 30 % less: the others are locked";
		EXPECT_EQ(List("txtSale").find("30") != std::string::npos, true);
		EXPECT_TRUE(popups.Tap("btnBuy"));
		EXPECT_EQ(wallet->GetBooster(BOOST_TYPE::TEFLON), one.boosters);
		EXPECT_EQ(wallet->GetGems(), one.gemsLeft);
		EXPECT_EQ(popups.Find("bundleController") != nullptr, one.boosters == 1) << "where there are gems";
		popups.Wait(1.5);
	}
	EXPECT_EQ(List("txtQuantity"), "4 ");
	EXPECT_EQ(log.Text(), "");
}

TEST_F(StoreTest, ADoubleTapBuysOnce) {
	wallet->SetGem(1000);
	wallet->SetBooster(BOOST_TYPE::TEFLON, 0);
	StoreController* store = Open(STORE_TYPE::BOOSTER);
	store->BuyBoostTutorial(BOOST_TYPE::TEFLON);
	popups.Wait(0.15);
	popups.Tap("btnBuy");
	EXPECT_EQ(wallet->GetBooster(BOOST_TYPE::TEFLON), 3) << "a lesson gave them away";
	EXPECT_EQ(wallet->GetGems(), 1000);
	int bought = 3;
	for (double frame : {0.15, 0.7}) { // a slow phone shows nothing of the first tap until the second
		popups.Wait(0.5);
		popups.Tap("btnBuy");
		Loop::Step(frame);
		popups.Tap("btnBuy");
		bought += 3;
		EXPECT_EQ(wallet->GetBooster(BOOST_TYPE::TEFLON), bought) << frame;
	}
}

// Its price is refreshed from time to time only.
TEST_F(StoreTest, ALessonThatWasGivenUpLeavesNothingForFree) {
	wallet->SetGem(100);
	wallet->SetBooster(BOOST_TYPE::TEFLON, 0);
	TutorialMapManager::currentTut = std::make_shared<TutorialModel>();
	TutorialMapManager::currentTut->key_tut = "buy_teflon";
	Open(STORE_TYPE::BOOSTER);
	EXPECT_EQ(List("txtPrice"), "Free ");
	EXPECT_FALSE(popups.Find("imgPrice")) << "no gem beside it";
	TutorialMapManager::currentTut = nullptr;
	popups.Tap("btnBuy");
	EXPECT_EQ(wallet->GetBooster(BOOST_TYPE::TEFLON), 0);
	EXPECT_EQ(List("txtPrice"), "37 ") << "now the player knows";
	EXPECT_TRUE(popups.Find("imgPrice"));
	popups.Tap("btnBuy");
	EXPECT_EQ(wallet->GetBooster(BOOST_TYPE::TEFLON), 3);
	EXPECT_EQ(wallet->GetGems(), 63);
}

TEST_F(StoreTest, TellsWhatBoostersAreForInOneBubble) {
	popups.Use("Prefabs/UI/Common/msg_bubble_indicator");
	Open(STORE_TYPE::BOOSTER);
	for (const char* button : {"btnNote", "btnLock", "btnNote"}) {
		EXPECT_TRUE(popups.Tap(button));
		ASSERT_TRUE(popups.Find("bubbleRect")) << button;
		Rect bubble = popups.Find("bubbleRect")->GetWorldRect();
		EXPECT_LT(std::max(-bubble.Min().x, bubble.Max().x), UICamera::GetView().width / 2) << button;
	}
	EXPECT_TRUE(popups.Tap("btnNote"));
	EXPECT_FALSE(popups.Find("bubbleRect")) << "the next tap closes it";
	popups.Tap("btnNote");
	popups.Wait(4.1);
	EXPECT_FALSE(popups.Find("bubbleRect"));
}

TEST_F(StoreTest, HasAGiftForWinners) {
	common->dailyGiftRewards = {{{.type = REWARD_TYPE::GEM, .quantity = 5, .weight = 100}}};
	Open();
	EXPECT_FALSE(popups.Find("storeGift"));
	StoreController::Instance()->OnClickBtnClose();
	popups.Wait(1);
	model->store->SetInt("level_win", 2);
	Open();
	popups.Step(2);
	EXPECT_TRUE(popups.Tap("btnClaim"));
	EXPECT_EQ(wallet->GetGems(), 5);
	UIUtils::ClearAllGiftBox();
	popups.Step();
	EXPECT_FALSE(popups.Tap("btnClaim")) << "one a day";
	EXPECT_EQ(model->store->GetInt("level_win"), 0);
}

TEST_F(StoreTest, AsksWhyWhenItIsTold) {
	int next = 0;
	EXPECT_FALSE(UIUtils::AskBuyer([&] { next++; }));
	Use<TableFakeIAP>(R"({"enableFeedBackPopup":1,"feedBackComboBox":["a","b","c","d"]})");
	EXPECT_TRUE(UIUtils::AskBuyer([&] { next++; }));
	popups.Wait(0.5);
	EXPECT_TRUE(popups.Tap("btnOpen"));
	EXPECT_TRUE(popups.Tap("boosters"));
	EXPECT_FALSE(popups.Find("options"));
	EXPECT_FALSE(popups.Find("inputField"));
	EXPECT_TRUE(popups.Tap("btnOpen"));
	EXPECT_TRUE(popups.Tap("other"));
	EXPECT_TRUE(popups.Find("inputField")) << "the last answer is the player's own";
	EXPECT_TRUE(popups.Tap("btnOk"));
	EXPECT_FALSE(popups.Tap("btnClose")) << "not before the thanks are over";
	popups.Wait(2);
	EXPECT_EQ(next, 1);
	EXPECT_TRUE(PopupManager::IsNoActivePopup());
}

TEST_F(StoreTest, ThanksThoseWhoHaveSpentMuchOnceInAWhile) {
	int next = 0;
	auto opens = [&] {
		PurchaseUnicornController::CheckShowUnicornPopup([&] { next++; })();
		popups.Wait(0.5);
		return popups.Tap("btnOk");
	};
	wallet->SetTotalMoneySpent(32);
	EXPECT_FALSE(opens());
	wallet->SetTotalMoneySpent(32.01f);
	EXPECT_TRUE(opens());
	EXPECT_FALSE(opens());
	Clock::Advance(2630001);
	EXPECT_TRUE(opens());
	EXPECT_EQ(next, 4) << "in any case it goes on";
}

// Whoever waits for the announcement waits for the shop, too.
TEST_F(StoreTest, AnnouncesItsSaleAndLeadsThere) {
	PopupManager::OpenPopupWindows(UIConstants::UINewRewardIAP, {.onHideCallBack = [this] { closed++; }});
	popups.Wait(0.5);
	EXPECT_TRUE(popups.Tap("btnShop"));
	popups.Wait(0.5);
	EXPECT_EQ(closed, 0);
	StoreController::Instance()->OnClickBtnClose();
	popups.Wait(0.6);
	EXPECT_EQ(closed, 1);
}
